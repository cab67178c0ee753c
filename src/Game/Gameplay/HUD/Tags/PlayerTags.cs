/*
 * Exposes a player's strength, morale and army limit as public properties, which
 * TagDataReflection.Describe finds by their TagBind attributes and reads anew each time its lines
 * are enumerated.
 */
namespace VL2.Gameplay.HUD.Tags;

/// <summary>What developers see at the board of a player.</summary>
public sealed class PlayerTags(Player player)
{
    [TagBind("Att")]
    public float attack => player.strength.wholeAttack;

    [TagBind("Def")]
    public float defence => player.strength.wholeDefence;

    [TagBind("Spd")]
    public float speed => player.strength.wholeSpeed;

    [TagBind("Mrl")]
    public float morale => player.morale.moralePoints;

    [TagBind("Stars")]
    public float stars => player.morale.GetMoraleStarsCount();

    [TagBind("Max. Units")]
    public int mostSoldiers => player.values.army.currentUnitsMaxCount;
}
