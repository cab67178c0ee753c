namespace VL2.ServerApi;

/// <summary>How far everybody has loaded the match.</summary>
public sealed class ProgressData : ModelTO
{
    public Item[] items = [];
    public string? debugString;

    public struct Item
    {
        public long userId;

        /// <summary>From 0 to 1.</summary>
        public float value;

        /// <summary>False for somebody who has left.</summary>
        public bool connected;
    }
}
