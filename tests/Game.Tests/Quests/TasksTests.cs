using Game.Tests.Online;
using Stage.Windows;
using VL2.Managers;
using VL2.Menu;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.ServerApi.MetaQuestsTO;

namespace Game.Tests.Quests;

public sealed class TasksTests : OnlineTest<FakeServer>
{
    /// <summary>Each claim contains the id of the task or the step of the road that the player has pressed.</summary>
    [Fact]
    public void AReachedRewardIsClaimedWithOnePress()
    {
        Enter();
        var tasks = new MetaQuestsTO
        {
            dailyQuests = [],
            weeklyQuests = [Describe(7, 1, 2), Describe(8, 2, 2)],
            dailyTokens = 20,
            dailyGloryPath = [Step(10, isTaken: true), Step(20), Step(30)],
        };
        server.answer = path =>
            Task.FromResult(FakeServer.CreateResponse($$"""{"data":{{(path == "v/profile/meta-quest" ? JSON.Serialize(tasks) : "{}")}}}"""));
        var page = WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!;
        page.menu.Select(HomeScreen.Quests);
        driver.Settle();
        driver.Click("This week");
        var quest = page.FindAllInChildren<QuestTaskItemComponent>().First();
        Assert.Single(quest.FindAllInChildren<RewardItemComponent>()); // only the points for the weekly road
        driver.Click(quest);
        driver.Run(1);
        Assert.Contains(server.questions, request => request.path == "v/profile/meta-quest/claim-reward" && request.text.Contains("\"id\":8"));
        driver.Click("Today");
        foreach (var reward in page.FindAllInChildren<RoadComponent>().First().FindAllInChildren<RewardItemComponent>())
        {
            driver.Click(reward);
            driver.Run(1);
        }
        var claim = Assert.Single(server.questions, request => request.path == "v/profile/meta-quest/claim-chest");
        Assert.Contains("\"step\":1", claim.text);
    }

    /// <summary>Some quests only give things that the player doesn't know yet.</summary>
    [Fact]
    public void QuestWithoutVisibleRewardCanBeClaimed()
    {
        Enter();
        server.answer = _ => Task.FromResult(FakeServer.CreateResponse("""{"error":{"code":2}}"""));
        var quest = Describe(8, 2, 2);
        quest.rewards = [];
        SocialUtils.player.SetQuests(new());
        SocialUtils.player.SetMetaQuests(new() { dailyQuests = [], weeklyQuests = [quest] });
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!.menu.Select(HomeScreen.Quests);
        driver.Click("Take");
        driver.Run(1);
        Assert.Contains(server.questions, request => request.path == "v/profile/meta-quest/claim-reward");
    }

    /// <summary>The page may be open while the game reconnects to its server.</summary>
    [Fact]
    public void TasksAppearWhenTheConnectionIsBack()
    {
        Enter();
        server.answer = _ => Task.FromResult(FakeServer.CreateResponse("""{"error":{"code":2}}"""));
        WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))!.menu.Select(HomeScreen.Quests);
        driver.Run(1);
        Assert.Contains("Try again", driver.Dump());
        SocialUtils.player.SetQuests(new());
        SocialUtils.player.SetMetaQuests(new() { dailyQuests = [], weeklyQuests = [Describe(7, 1, 2)] });
        driver.Run(1);
        Assert.DoesNotContain("Try again", driver.Dump());
        driver.Click("This week");
        driver.Run(1);
        Assert.Contains("1\u00a0/\u00a02", driver.Dump());
    }

    /// <summary>Signs in a player who knows events, and with them weekly quests.</summary>
    private static void Enter()
    {
        UsersManager.LoadContext(new(InProcessServer.Address));
        SocialUtils.player.features.SetData(1L << (int)FeatureId.Events);
    }

    private static MetaQuestTO Describe(int id, int progress, int goal) => new()
    {
        id = id, clientId = 1, type = MetaQuestType.WEEKLY, placeIndex = id, progress = progress, maxProgress = goal,
        rewards = [CraftManager.MakeCargo(GiftType.MetaQuestWeeklyTokens, 0, 10)],
    };

    private static GloryPathStepTO Step(int tokens, bool isTaken = false)
        => new() { tokens = tokens, cargo = CraftManager.MakeCargo(GiftType.Gold, 0, 10), claimed = isTaken };
}
