using KX;
using Stage.Scene;
using Stage.Texts;
using VL2.Database.Map.TutorialActions;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Shows how soldiers are sent to whoever has left out the lesson about it and still sends nobody. When that is done, the sights of the match
/// follow.
/// </summary>
public sealed class FirstOrder(HUDScreen hud) : Node
{
    public const string KnowsKey = "Battle.Knows.March";

    /// <summary>The first words are those about who plays, and what for.</summary>
    private const float TimeBeforeWords = 4;

    private int textId;

    public static bool isKnown => PlayerPrefs.GetBool(KnowsKey, false);

    private Battle battle => hud.gameplay.battle;

    /// <summary>What follows where nothing teaches the player, or nothing more.</summary>
    public static Node Begin(HUDScreen hud) => isKnown ? new FirstSights(hud) : new FirstOrder(hud);

    /// <summary>Whoever has an army on its way knows how that is done, from now on.</summary>
    /// <returns>Whether the player has any.</returns>
    public static bool Notice(Player player)
    {
        foreach (var group in player.battle.units.groups)
        {
            if (group.owner != player) continue;
            PlayerPrefs.SetBool(KnowsKey, true);
            return true;
        }
        return false;
    }

    protected override void Update(float elapsed)
    {
        if (battle.status != Battle.Status.Started) return;
        if (Notice(hud.controls!.player))
        {
            (hud.finger!.tip, textId) = (null, hud.hints.RemoveText(textId));
            hud.Add(new FirstSights(hud));
            Destroy();
        }
        else if (battle.time.GetBattleTime() > TimeBeforeWords)
        {
            hud.finger!.tip ??= new() { task = FingerTask.Send };
            textId = hud.hints.AddPersistentText(Localization.Get("Sight|March"), textId);
        }
    }
}
