using Stage.Windows.Components;
using VL2.Gameplay.HUD;

namespace Gameplay.Tests.HUD;

public class HintComponentTests
{
    private readonly PlayedMatch match = new();

    private HintComponent hints => match.gameplay.hud!.hints;

    [Fact]
    public void LinesStandBelowEachOtherAndCloseUpWhenOneIsGone()
    {
        var first = hints.AddText("first", 60);
        hints.AddText("second", 60);
        hints.AddText("third", 60);
        match.driver.Run(1);
        var (top, middle) = (FindTop("first"), FindTop("second"));
        Assert.Equal(middle - top, FindTop("third") - middle, 0.1f);

        Assert.Equal(0, hints.RemoveText(first));
        match.driver.Run(0.4f); // the first has faded away
        Assert.InRange(FindTop("second"), top + 1, middle - 1);
        match.driver.Run(1);
        Assert.Equal((top, middle), (FindTop("second"), FindTop("third")));
    }

    [Fact]
    public void ALineLivesAsLongAsItWasToldWhateverIsWrittenIntoIt()
    {
        var id = hints.AddText("one", 2);
        match.driver.Run(1.5f);
        Assert.Equal(id, hints.AddText("two", 60, id));
        Assert.True(Shows("two") && !Shows("one"));
        match.driver.Run(0.6f);
        Assert.False(Shows("two"));
        Assert.Equal(0, hints.AddText("three", 60, id));
        Assert.False(hints.SetTimeLeft(id, 60) || Shows("three"));
    }

    [Fact]
    public void TheTimeOfALineCanBeChanged()
    {
        var (brief, persistent) = (hints.AddText("brief", 1), hints.AddPersistentText("persistent"));
        Assert.True(hints.SetTimeLeft(brief, 5) && hints.SetTimeLeft(persistent, 1));
        match.driver.Run(2);
        Assert.True(Shows("brief") && !Shows("persistent"));
    }

    [Fact]
    public void WhoeverAimsSeesTheLandWithoutAnyLines()
    {
        var match = new PlayedMatch("battle/skills");
        var (hints, skills) = (match.gameplay.hud!.hints, match.gameplay.controls!.skills);
        hints.AddPersistentText("word");
        match.driver.Run(1);
        Assert.Equal(1, hints.alpha);
        match.driver.ClickAt(match.driver.Find("Chains").placeOnStage.center);
        match.driver.Run(0.3f);
        Assert.Equal(0, hints.alpha);
        skills.PutSkillAway();
        match.driver.Run(0.3f);
        Assert.Equal(1, hints.alpha);
    }

    private float FindTop(string text) => hints.FindAllDown<TextComponent>().Single(line => line.text == text).worldTransform.ty;

    private bool Shows(string text) => match.driver.Dump().Contains($"\"{text}\"");
}
