export * from './format/color';
export * from './format/number';
export * from './format/time';
export * from './oss-image';
