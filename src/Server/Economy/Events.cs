namespace Server.Economy;

public sealed class Events : Row
{
    public required Points points;
    public required Activity activity;

    /// <summary>In some weeks of a season every match brings points.</summary>
    public sealed class Points
    {
        public required int[] weeks;
        public required int win;
        public required int defeat;
        public required Step[] steps;
    }

    public sealed class Step
    {
        public required int points;
        public required Reward reward;
    }

    /// <summary>A weekend with quests of its own, whose tokens turn a wheel.</summary>
    public sealed class Activity
    {
        public required int everyWeeks;
        public required int quests;
        public required Reward quest;
        public required Spin[] spins;
        public required Field[] wheel;
    }

    public sealed class Spin
    {
        public required int spins;
        public required int tokens;
    }

    public sealed class Field
    {
        public required int percent;
        public required Reward reward;
    }
}
