/** Milestones of the user, `report_type`. The value is "1" once a milestone is reached. */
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

export interface OpStatusResponse {
  value?: string;
}
