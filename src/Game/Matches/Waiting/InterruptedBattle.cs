using KX;
using Stage.Windows;
using VL2.Campaign;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Notes which map of the campaign the player fights for. Whoever was torn out of that, as when the game was killed, hears so at the next start, and
/// can begin again.
/// </summary>
internal sealed class InterruptedBattle
{
    private const string MapKey = "LocalProfile.CampaignMap", ComplexityKey = "LocalProfile.CampaignComplexity";

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Return|Interrupted", text = "Return|InterruptedText", buttonOk = "Return|BeginAgain", buttonCancel = "Return|NotNow",
    };

    private int noted = PlayerPrefs.GetInt(MapKey, 0);

    /// <summary>
    /// Whether the player has fought since the start of the game: then they wonder about nothing. The first battle of all begins anew without a
    /// question.
    /// </summary>
    private bool hasFought;

    /// <summary>Tells once of an interrupted battle, before anything else is noted.</summary>
    public void Tell()
    {
        var (map, complexity) = (noted, (AIComplexity)PlayerPrefs.GetInt(ComplexityKey, (int)AIComplexity.Easy));
        if (map != 0) PopupQueue.Add(PopupQueue.Urgency.Interruption, () => Ask(map, complexity));
    }

    public void Note()
    {
        var fought = WindowSystem.Find<GameplayScreen>() is { isGoingOn: true, isPlayed: true, gameplay.battle.setup: { isCampaign: true } setup }
            ? setup : null;
        hasFought |= fought != null;
        var map = fought is { matchingParameters.skirmish: 0 } ? fought.mapHeader.mapId : 0; // troublemakers wait for the player anyway
        if (map == noted) return;
        noted = map;
        PlayerPrefs.SetInt(MapKey, map);
        if (fought != null) PlayerPrefs.SetInt(ComplexityKey, (int)fought.matchingParameters.aiComplexity);
    }

    /// <summary>Asks whether the player wants to begin the battle again, unless somebody else plays here now who hasn't come so far.</summary>
    private void Ask(int map, AIComplexity complexity)
    {
        if (hasFought || CampaignBattle.Find(map, complexity) is not { } battle || !CampaignManager.IsOpened(battle.campaign, battle.index)) return;
        WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => CampaignManager.Start(HomeScreen.current!.pictures, battle)));
    }
}
