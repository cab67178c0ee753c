namespace VL2.ServerApi;

public enum ChallengePhase
{
    None,
    Soon,
    Active,
    Finished,
    Closed,
}
