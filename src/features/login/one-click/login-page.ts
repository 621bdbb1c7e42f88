import { AGREEMENT_TITLES, getAgreementUrls } from '@/shell/web/agreement-urls';
import { Colors, type ColorScheme, type ColorToken } from '@/ui/colors';

import { hslaToColorInt } from './color-int';

export const WIDGET_IDS = {
  CLOSE_BTN: 'widget_close',
  TITLE_TEXT: 'widget_title',
  OTHER_PHONE_BTN: 'widget_other_phone',
  PASSWORD_ICON_BTN: 'widget_password_icon',
  PASSWORD_LABEL: 'widget_password_label',
  WECHAT_ICON_BTN: 'widget_wechat_icon',
  WECHAT_LABEL: 'widget_wechat_label',
} as const;

interface PageOptions {
  width: number;
  height: number;
  scheme: ColorScheme;
}

/**
 * Configuration of the carrier's login page, in the format of its SDK. Positions are in points from
 * the top left corner.
 */
export function buildLoginPage({ width, height, scheme }: PageOptions) {
  const colorOf = (token: ColorToken) => hslaToColorInt(Colors[scheme][token]);
  const { service, privacy } = getAgreementUrls();
  const wideButton = { left: 40, width: width - 80, height: 42 };

  const buildCircleButton = (widgetId: string, left: number, iconImageName: string) => ({
    widgetId,
    type: 'button',
    generatedIconType: 'icon_circle',
    iconImageName,
    circleBgColor: colorOf('bg_container'),
    circleBorderColor: colorOf('color_gray_1'),
    left,
    top: height - 200,
    width: 56,
    height: 56,
    isClickEnable: true,
  });
  const buildLabel = (widgetId: string, circleLeft: number, title: string) => ({
    widgetId,
    type: 'textView',
    title,
    titleFont: 13,
    titleColor: colorOf('text_second'),
    textAlignment: 'center',
    left: circleLeft - 10,
    top: height - 136,
    width: 76,
    height: 20,
    isClickEnable: true,
  });
  const passwordLeft = (width - 160) / 2;
  const weChatLeft = passwordLeft + 104;

  return {
    navHidden: true,
    statusBarMode: scheme === 'dark' ? 'light' : 'dark',
    authPageBackgroundColor: colorOf('bg_default'),
    logoHidden: true,

    numberSize: 30,
    numberColor: colorOf('text_first'),
    numberX: 0,
    numberY: 150,
    numberW: width,
    numberH: 40,

    sloganHidden: false,
    sloganTextSize: 13,
    sloganTextColor: colorOf('text_third'),
    sloganY: 200,

    loginBtnText: '一键登录',
    loginBtnTextSize: 14,
    loginBtnTextColor: colorOf('text_white'),
    loginBtnBgColor: colorOf('brand_color_5'),
    loginBtnCornerRadius: 21,
    loginBtnIsBold: true,
    loginBtnX: wideButton.left,
    loginBtnY: 270,
    loginBtnW: wideButton.width,
    loginBtnH: wideButton.height,

    privacyText: ['已阅读并同意 ', ''],
    privacyNameAndUrlBeanList: [
      { name: `《${AGREEMENT_TITLES.service}》`, url: service, separator: '', beforeName: '' },
      {
        name: `《${AGREEMENT_TITLES.privacy}》`,
        url: privacy,
        separator: ' 和 ',
        beforeName: ' 和 ',
      },
    ],
    privacyColor: [colorOf('text_third'), colorOf('brand_color_6')],
    privacyTextSize: 11,
    privacyCheckEnable: false,
    privacyCheckboxHidden: false,
    privacyCheckboxSize: 14,
    privacyCheckboxUncheckedColor: colorOf('color_gray_4'),
    privacyCheckboxCheckedColor: colorOf('brand_color_5'),
    privacyCheckboxOffsetY: -2,
    privacyCheckboxGap: 4,
    privacyTextGravityMode: 'center',
    privacyBookSymbolEnable: false,
    privacyMarginL: 40,
    privacyMarginR: 40,
    privacyTopOffsetY: 378,
    unAgreePrivacyCallBack: true,
    unAgreePrivacyToastMessage: '请先同意用户协议和隐私政策',
    textVerAlignment: '0',

    customWidgetList: [
      {
        widgetId: WIDGET_IDS.CLOSE_BTN,
        type: 'button',
        btnNormalImageName: 'auth_close_icon',
        left: 16,
        top: 12,
        width: 24,
        height: 24,
        isClickEnable: true,
      },
      {
        widgetId: WIDGET_IDS.TITLE_TEXT,
        type: 'textView',
        title: '登录后，体验完整功能',
        titleFont: 14,
        titleColor: colorOf('text_second'),
        textAlignment: 'center',
        left: 0,
        top: 100,
        width,
        height: 20,
        isClickEnable: false,
      },
      {
        widgetId: WIDGET_IDS.OTHER_PHONE_BTN,
        type: 'button',
        title: '其他手机号码登录',
        titleFont: 14,
        titleColor: colorOf('text_first'),
        textAlignment: 'center',
        backgroundColor: colorOf('bg_container'),
        ...wideButton,
        top: 320,
        cornerRadius: 21,
        borderWidth: 1,
        borderColor: colorOf('color_gray_4'),
        isBold: true,
        isClickEnable: true,
      },
      buildCircleButton(WIDGET_IDS.PASSWORD_ICON_BTN, passwordLeft, 'auth_password_icon'),
      buildLabel(WIDGET_IDS.PASSWORD_LABEL, passwordLeft, '密码登录'),
      buildCircleButton(WIDGET_IDS.WECHAT_ICON_BTN, weChatLeft, 'auth_wechat_icon'),
      buildLabel(WIDGET_IDS.WECHAT_LABEL, weChatLeft, '微信登录'),
    ],
  };
}
