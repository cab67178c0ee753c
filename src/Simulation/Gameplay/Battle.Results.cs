namespace VL2.Gameplay;

public sealed partial class Battle
{
    /// <summary>How a match has ended.</summary>
    public sealed class Results
    {
        public enum LocalStatus : byte
        {
            None,
            Victory,
            Defeat,
            Draw,
        }

        public enum DefeatStatus : byte
        {
            None,
            Lose,
            Surrender,
            Disconnect,
        }
    }
}
