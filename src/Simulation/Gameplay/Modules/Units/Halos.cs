using VL2.Database;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// The glows by which everybody sees what skills have done to a unit. Some stay with it until they are taken away, others only as
/// long as it stands in an area.
/// </summary>
public struct Halos
{
    // One bit for each kind.
    private ushort lasting;
    private ushort near;
    private ushort nearNext;

    public readonly bool isEmpty => (lasting | near) == 0;

    public readonly bool Has(SkillEffectInfo.EffectType type) => ((lasting | near) & BitOf(type)) != 0;

    public void Add(SkillEffectInfo.EffectType type) => lasting |= BitOf(type);

    internal void Remove(SkillEffectInfo.EffectType type) => lasting &= (ushort)~BitOf(type);

    internal void KeepOnly(SkillEffectInfo.EffectType type) => lasting &= BitOf(type);

    /// <summary>Adds a glow for one tick. An area gives it anew in each.</summary>
    internal void AddNear(SkillEffectInfo.EffectType type) => nearNext |= BitOf(type);

    internal void AdvanceTick() => (near, nearNext) = (nearNext, 0);

    private static ushort BitOf(SkillEffectInfo.EffectType type)
        => type == SkillEffectInfo.EffectType.None ? (ushort)0 : (ushort)(1 << (int)type);
}
