using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;

namespace Gallery.Tests;

/// <summary>Scenes in which something happens after they have opened, either by itself after a while or because the test uses them.</summary>
internal static class UsedScenes
{
    public static readonly Dictionary<string, Action<Driver>> all = new()
    {
        ["battle/sudden-death"] = driver => driver.Run(6),
        ["rewards/flying/names"] = driver => driver.Run(1),
        ["screens/main-offers"] = driver => driver.Run(5),
        ["screens/hero"] = ChooseNextHero,
        ["screens/maps"] = _ => WindowSystem.Current!.OnWindowActive(), // as when returning from a window above it
        ["screens/quests/four"] = _ => DoubleGift(),
        ["screens/quests/full"] = _ => TakeRewards(),
        ["screens/roulette"] = _ => StopWheel(),
    };

    /// <summary>Changes to another hero. The frames are like those of the real game, which spreads long tasks over several of them.</summary>
    private static void ChooseNextHero(Driver driver)
    {
        const float frame = 1 / 60f;
        WindowSystem.Current!.FindInChildren<VariantsComponent>()!.OnKey(Key.Right, repeated: false);
        for (var i = 0; i < 12; i++)
        {
            driver.stage.Step(frame, frame);
            driver.stage.End();
        }
    }

    private static void DoubleGift()
    {
        foreach (var use in SocialUtils.player.availablePlacement) use.countRemaining = 0;
        SocialUtils.player.RaiseCallback(CallbackEventType.QuestsChanged);
    }

    private static void TakeRewards()
    {
        foreach (var quest in QuestsManager.GetSeasonQuestsBySlots(QuestSlot.DAILY)) quest.rewarded = true;
        SocialUtils.player.RaiseCallback(CallbackEventType.QuestsChanged);
    }

    private static void StopWheel()
    {
        SocialUtils.player.roulette.data.drawn = [0];
        SocialUtils.player.RaiseCallback(CallbackEventType.RouletteChanged);
    }
}
