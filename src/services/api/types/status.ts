/** One-time facts about the user, `report_type`. Each has the value "1" once reached. */
export enum OpStatusType {
  OnboardingCompleted = 2,
  DailyEnabled = 4,
}

export interface OpStatusRequest {
  report_type: OpStatusType;
}

export interface OpStatusReport extends OpStatusRequest {
  value: string;
}

export interface OpStatusAnswer {
  value?: string;
}
