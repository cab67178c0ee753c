using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Profiles;
using VL2.Quests;
using VL2.ServerApi;

namespace Gallery.Tests;

/// <summary>Scenes in which more happens than that they open: by itself after a while, or since somebody goes on there.</summary>
internal static class UsedScenes
{
    public static readonly Dictionary<string, Action<Driver>> all = new()
    {
        ["battle/sudden-death"] = driver => driver.Run(6),
        ["rewards/flying/names"] = driver => driver.Run(1),
        ["screens/main-offers"] = driver => driver.Run(5),
        ["screens/hero"] = ChooseNextHero,
        ["screens/maps"] = _ => WindowSystem.Current!.OnWindowActive(), // from a window above
        ["screens/quests/four"] = _ => DoubleGift(),
        ["screens/quests/full"] = _ => TakeRewards(),
        ["screens/roulette"] = _ => StopWheel(),
    };

    /// <summary>Goes on to another hero in frames like those of the program, which does in several of them what takes long.</summary>
    private static void ChooseNextHero(Driver driver)
    {
        const float frame = 1 / 60f;
        WindowSystem.Current!.FindDown<VariantsComponent>()!.OnKey(Key.Right, repeated: false);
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
