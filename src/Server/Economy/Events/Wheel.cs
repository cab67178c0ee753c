namespace Server.Economy;

/// <summary>Quests of an event bring tokens, which turn a wheel.</summary>
public sealed class Wheel : Row
{
    public required int quests;
    public required Reward quest;
    public required Spin[] spins;
    public required Field[] fields;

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
