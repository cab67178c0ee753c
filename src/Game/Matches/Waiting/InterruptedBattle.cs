using KX;
using Stage.Windows;
using VL2.Campaign;
using VL2.Managers;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Remembers which campaign battle the player is fighting. If the game was killed during a battle, the next start tells the player so and offers to
/// start the battle again.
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
    /// Whether the player has fought a campaign battle since the game was started. They are then no longer asked about the interrupted one.
    /// </summary>
    private bool hasFought;

    /// <summary>
    /// Asks the player about an interrupted battle. This has to happen before <see cref="Note"/>, which overwrites the stored battle.
    /// </summary>
    public void Notify()
    {
        var (map, complexity) = (noted, (AIComplexity)PlayerPrefs.GetInt(ComplexityKey, (int)AIComplexity.Easy));
        if (map != 0) PopupQueue.Add(PopupQueue.Urgency.Interruption, () => Ask(map, complexity));
    }

    public void Note()
    {
        var fought = WindowSystem.Find<GameplayScreen>() is { isRunning: true, isPlayed: true, gameplay.battle.setup: { isCampaign: true } setup }
            ? setup : null;
        hasFought |= fought != null;
        var map = fought is { matchingParameters.skirmish: 0 } ? fought.mapHeader.mapId : 0; // a skirmish isn't offered again
        if (map == noted) return;
        noted = map;
        PlayerPrefs.SetInt(MapKey, map);
        if (fought != null) PlayerPrefs.SetInt(ComplexityKey, (int)fought.matchingParameters.aiComplexity);
    }

    /// <summary>
    /// Asks whether to start the battle again. Nothing happens if the current player hasn't unlocked it, for example after a change of accounts.
    /// </summary>
    private void Ask(int map, AIComplexity complexity)
    {
        if (hasFought || CampaignBattle.Find(map, complexity) is not { } battle || !CampaignManager.IsOpened(battle.campaign, battle.index)) return;
        WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => CampaignManager.Start(HomeScreen.current!.pictures, battle)));
    }
}
