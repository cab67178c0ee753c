using KX;
using VL2.Database.Values;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Modificators;

/// <summary>How an effect changes the defence of a building, by whose it is.</summary>
public sealed class DefenceMod
{
    /// <summary>The owner of the building, seen from the player who has cast the skill.</summary>
    public PlayersModule.PlayersFilter playersFilter;
    public FloatValue defenceMod = new();

    // The building glows in this colour meanwhile.
    public bool useAura;
    public Color auraColor;

    /// <summary>Of several the first one counts.</summary>
    public static DefenceMod? Find(DefenceMod[] all, Player caster, Player owner)
        => Array.Find(all, mod => owner.battle.players.CompareMyRelations(owner, caster, mod.playersFilter));
}
