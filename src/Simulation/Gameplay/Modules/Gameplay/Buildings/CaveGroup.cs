namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Connected caves, which share their units and their owner.</summary>
public sealed class CaveGroup(Battle battle, int index, int groupId)
{
    public readonly int index = index;

    /// <summary>The id of the group in the map.</summary>
    public readonly int groupId = groupId;

    public ref Values values => ref battle.currentState.caves[index];

    public struct Values
    {
        public float value;
        public int owner;
    }
}
