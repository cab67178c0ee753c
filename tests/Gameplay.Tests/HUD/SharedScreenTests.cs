using KX;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database.Input;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Input;

namespace Gameplay.Tests.HUD;

/// <summary>Tests for two people who play on one computer: the first has the mouse and the touchscreen, the other only a gamepad.</summary>
public class SharedScreenTests
{
    private const int OthersPad = 8;

    private readonly PlayedMatch match = new("battle/friends/2", ownPoints: 0);

    public SharedScreenTests()
    {
        match.gameplay.hud!.TryToHideBuildingMenu(match.me);
        other.skills.DeselectCard();
        match.driver.Settle();
    }

    private PlayerInput other => match.gameplay.playerInputs[1];

    /// <summary>A card in the other player's corner that they have enough energy for.</summary>
    private Vector2 theirCard => PlaceOf(Localization.Get("Hail|Name"));

    private bool isCardExplained => match.driver.Dump().Contains("Ready again after");

    private bool areEmotionsOffered => match.gameplay.hud!.FindAllInChildren<EmotionPreview>().Any(button => button.isActiveInTree);

    [Fact]
    public void ClicksOnMenuOfOtherPlayerReachTheMap()
    {
        var (theirs, behindMenu) = (match.points[9], match.points[8]);
        theirs.SetOwner(other.player);
        theirs.garrison.value = 60;
        match.gameplay.hud!.OnTogglePoint(other.player, theirs);
        var tower = PlaceOf("Tower");
        match.driver.ClickAt(tower);
        match.driver.Drag(match.At(0), tower);
        Assert.Equal([(0, behindMenu.index)], match.marches);
        Assert.Equal((theirs, false), (other.pointWithMenu, theirs.upgradeData.upgrading));
    }

    /// <summary>The others want to see the map, even if the first person has chosen the largest buttons.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(1.6f)]
    public void BuildingMenuCoversLittleOfTheMap(float interfaceScale)
    {
        match.driver.Resize(1280, 720, interfaceScale);
        match.gameplay.hud!.OnTogglePoint(match.me, match.points[0]);
        var menu = match.driver.Find("Tower").FindInParents<PanelComponent>()!.placeOnStage;
        var screen = WindowSystem.screen;
        Assert.InRange(menu.width * menu.height / (screen.width * screen.height), 0.01f, 0.08f);
    }

    [Fact]
    public void MouseCantUseControlsOfOtherPlayer()
    {
        var (share, portrait) = (PlaceOf("100%", 1), PlaceOf("portrait", 1));
        match.driver.ClickAt(portrait);
        match.driver.ClickAt(theirCard);
        match.driver.Drag(theirCard, match.At(PlayedMatch.freeLand));
        match.driver.ClickAt(share);
        match.driver.Touch(share);
        match.driver.Lift(share);
        match.driver.Move(share);
        match.driver.Send(new(InputKind.Wheel) { position = new(0, -1) });
        match.driver.Run(0.1f);
        Assert.All(match.gameplay.playerInputs, person => Assert.Equal((1, null), (person.share.percent, person.skills.aim)));
        Assert.Empty(match.battle.skills.history.all);
        Assert.False(areEmotionsOffered);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void CardOfOtherPlayerShowsTooltip(bool isTouched)
    {
        if (isTouched) match.driver.Touch(theirCard);
        else match.driver.Move(theirCard);
        match.driver.Run(0.6f);
        Assert.True(isCardExplained);
        if (isTouched) match.driver.Lift(theirCard);
        else match.driver.Move(match.At(PlayedMatch.freeLand));
        match.driver.Settle();
        Assert.False(isCardExplained);
        Assert.Null(other.skills.aim);
    }

    [Fact]
    public void MouseDoesntCloseEmotionMenuOfOtherPlayer()
    {
        match.driver.HoldPad(other.config.GetModeButton(Mode.Emotion), OthersPad);
        match.driver.Settle();
        Assert.True(areEmotionsOffered);
        match.driver.ClickAt(match.At(PlayedMatch.freeLand));
        match.driver.Settle();
        Assert.True(areEmotionsOffered);
    }

    private Vector2 PlaceOf(string what, int number = 0) => match.driver.Find(what, number).placeOnStage.center;
}
