using Game.Tests.Online;
using Stage.Windows;
using VL2.Heroes;

namespace Game.Tests.Heroes;

public sealed class EmotionsScreenTests : NewcomerTest
{
    private const int Hero = 1;

    /// <summary>The second press puts the selected emotion into the slot. Emotions that are already in a slot are only played.</summary>
    [Fact]
    public void EmotionIsPutIntoSlotWithTwoPresses()
    {
        server.Change(player.serverUserId, person => person.heroes.Find(hero => hero.clientId == Hero)!.emotions = [1, 2, 3]);
        player.Refresh(VL2.ServerApi.ProfileRequestMask.Full);
        driver.Settle();
        var screen = WindowSystem.Show<EmotionsScreen>(screen => screen.OnParametersPass(pictures, Hero))!;
        driver.Settle();
        Assert.Equal([1, 2, 3, null, null, null], Slots().Select(slot => slot.emotion?.clientId));
        Press(emotion: 2, slot: 0);
        Press(emotion: 5, slot: 0);
        Press(emotion: 1, slot: 4);
        Press(emotion: 12, slot: 1); // an emotion that the player doesn't own yet
        Assert.Equal([5, 2, 3, 0, 1], player.GetHeroItem(Hero)!.emotions);
        Assert.Equal([5, 2, 3, null, 1, null], Slots().Select(slot => slot.emotion?.clientId));

        EmotionSlotComponent[] Slots() => [.. screen.FindAllInChildren<EmotionSlotComponent>()];

        void Press(int emotion, int slot)
        {
            driver.Click(screen.FindAllInChildren<EmotionItemComponent>().Single(item => item.emotion!.clientId == emotion));
            driver.Run(0.3f);
            driver.Click(Slots()[slot]);
            driver.Settle();
        }
    }

    /// <summary>Without a mark players wouldn't find where to use a new emotion.</summary>
    [Fact]
    public void TheButtonForEmotionsIsMarkedUntilNewOnesAreSeen()
    {
        server.Change(player.serverUserId, person => person.emotions.Add(8));
        player.Refresh(VL2.ServerApi.ProfileRequestMask.Full);
        driver.Settle();
        Assert.Equal(1, HeroBadgeCounts.CountEmotions());
        WindowSystem.Show<EmotionsScreen>(screen => screen.OnParametersPass(pictures, Hero));
        driver.Settle();
        Assert.Equal(0, HeroBadgeCounts.CountEmotions());
    }
}
