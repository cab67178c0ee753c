using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Gallery.Scenes;
using VL2.Menu;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.MetaQuestsTO;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Quests.Scenes;

/// <summary>The page of tasks, as players find it on different days.</summary>
internal static class TaskScenes
{
    [GalleryScene("screens/tasks/full")]
    public static Node ShowFull(Pictures pictures) => Show(pictures, () => Describe(daysBefore: 5));

    [GalleryScene("screens/tasks/first-days")]
    public static Node ShowFirstDays(Pictures pictures) => Show(pictures, () => Describe(daysBefore: 2));

    [GalleryScene("screens/tasks/silent")]
    public static Node HearNothing(Pictures pictures) => Show(pictures, null);

    private static Node Show(Pictures pictures, Func<MetaQuestsTO>? answer)
    {
        AccountScenes.SignIn();
        if (answer != null) SocialUtils.player.SetMetaQuests(answer());
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures));
        WindowSystem.Find<MainScreen>()!.menu.Select(HomeScreen.Tasks);
        return new Land();
    }

    private static MetaQuestsTO Describe(int daysBefore) => new()
    {
        dailyQuests = [Describe(1, MetaQuestType.DAILY, 1, 2), Describe(2, MetaQuestType.DAILY, 24, 24), Describe(5, MetaQuestType.DAILY, 3, 12)],
        weeklyQuests = [Describe(3, MetaQuestType.WEEKLY, 3, 18), Describe(4, MetaQuestType.WEEKLY, 70, 72), Describe(8, MetaQuestType.WEEKLY, 0, 120)],
        achievements = [.. Enumerable.Range(1, 10).Select(goal => Describe(goal, MetaQuestType.ACHIEVEMENT, goal * 30, 240))],
        dailyGloryPath = DescribeRoad(),
        weeklyGloryPath = DescribeRoad(),
        dailyTokens = 20,
        weeklyTokens = 10,
        secondsLeftForDaily = 20_000,
        secondsLeftForWeekly = 300_000,
        dailyQuestsToUnlockWeeklyQuest = 5,
        dailyQuestsCompleted = daysBefore,
    };

    private static GloryPathStepTO[] DescribeRoad()
        => [.. Enumerable.Range(1, 5).Select(step => new GloryPathStepTO { tokens = step * 10, cargo = CraftManager.MakeCargo(Type.Gold, 0, step * 10), claimed = step == 1 })];

    private static MetaQuestTO Describe(int goal, MetaQuestType type, int progress, int needed) => new()
    {
        id = goal, clientId = goal, type = type, progress = progress, maxProgress = needed, rewards = type switch
        {
            MetaQuestType.DAILY => [CraftManager.MakeCargo(Type.MetaQuestDailyTokens, 0, 10), CraftManager.MakeCargo(Type.Gold, 0, 10)],
            MetaQuestType.WEEKLY => [CraftManager.MakeCargo(Type.MetaQuestWeeklyTokens, 0, 10), CraftManager.MakeCargo(Type.Gold, 0, 50)],
            _ => [CraftManager.MakeCargo(Type.Gems, 0, 3)],
        },
    };
}
