namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Caves that are joined under the ground: they share their units and their owner.</summary>
public sealed class CaveGroup(Battle battle, int index, int groupId)
{
    public readonly int index = index;

    /// <summary>The number by which the map knows the group.</summary>
    public readonly int groupId = groupId;

    public ref Values values => ref battle.currentState.caves[index];

    public struct Values
    {
        public float value;
        public int owner;
    }
}
