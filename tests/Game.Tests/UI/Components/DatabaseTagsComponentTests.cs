using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.UI.Components.Tags;
using static VL2.UI.Components.Tags.ValueCheck;

namespace Game.Tests.UI.Components;

public class DatabaseTagsComponentTests
{
    private readonly TextComponent text = new();
    private readonly ImageComponent image = new();

    private sealed class Chest : IDatabaseTagItemContainer
    {
        public HeroInfo? record;

        [TagBind(TagData.Type.Value)] public int gold = 1200;
        [TagBind(TagData.Type.String)] internal string range => "3 to 5";
        [TagBind(TagData.Type.Image)] public PictureId icon = "icon/back";
        public int hidden = 7;

        public void OnBind(DatabaseTagsComponent component)
        {
            component.Bind(record);
            component.BindResolver(this);
        }
    }

    [Fact]
    public void TheLastSourceThatKnowsATagCounts()
    {
        var hero = Hero("name", "Marshal");
        hero.meta = new HeroMetaInfo { items = [Text("name", "Marshal of rank 3")] };
        Show("name", text).SetInfo(hero);
        Assert.Equal("Marshal of rank 3", text.text);

        Show("name", text).SetInfo(Hero("other", "?"));
        Assert.Equal("Marshal of rank 3", text.text);
    }

    [Fact]
    public void APartIsHiddenOnlyIfNoSourceKnowsItsTag()
    {
        var component = Show("name", text, new HideIfNull());
        component.SetInfo(Hero("other", "?"));
        Assert.False(text.isVisible);

        component.Bind(Hero("name", "Marshal"));
        component.Bind(Hero("other", "?"));
        component.Apply();
        Assert.Equal((true, "Marshal"), (text.isVisible, text.text));

        component.Apply();
        Assert.True(text.isVisible);
    }

    [Theory]
    [InlineData("Chest_gold", "1,200")]
    [InlineData("Chest_range", "3 to 5")]
    [InlineData("Chest_hidden", "")]
    [InlineData("Hero_gold", "")]
    [InlineData("name", "Marshal")]
    [InlineData("title", "OK")]
    public void AContainerShowsItsRecordAndItsMarkedMembers(string tag, string shown)
    {
        GameContent.LoadTexts();
        var hero = Hero("name", "Marshal");
        hero.title = "Common|Ok";
        Show(tag, text).SetInfo(new Chest { record = hero });
        Assert.Equal(shown, text.text);
    }

    [Fact]
    public void AnImageWithoutAPictureIsHidden()
    {
        var component = Show("Chest_icon", image, new HideIfResourceNull());
        component.SetInfo(new Chest { icon = default });
        Assert.False(image.isVisible);
        component.SetInfo(new Chest());
        Assert.Equal((true, "icon/back"), (image.isVisible, image.picture.name));
    }

    [Theory]
    [InlineData(Condition.Less, 3, ComponentState.Hide, false)]
    [InlineData(Condition.Less, 7, ComponentState.Hide, true)]
    [InlineData(Condition.Equal, 5, ComponentState.Show, true)]
    [InlineData(Condition.NotEqual, 5, ComponentState.Show, false)]
    [InlineData(Condition.Greater, 5, ComponentState.Show, false)]
    [InlineData(Condition.LessOrEqual, 5, ComponentState.Show, true)]
    [InlineData(Condition.GreaterOrEqual, 4, ComponentState.Show, false)]
    public void AValueDecidesWhetherItsPartIsSeen(Condition condition, int gold, ComponentState state, bool isSeen)
    {
        var component = Show("Chest_gold", text, new ValueCheck(condition, 5, state));
        component.SetInfo(new Chest { gold = gold });
        Assert.Equal(isSeen, text.isVisible);
        component.SetInfo(Hero("other", "?"));
        Assert.Equal(isSeen, text.isVisible);
    }

    [Fact]
    public void APartTakesTheColourOfItsValue()
    {
        var gold = Text("name", "Marshal") with { color = new Color(1, 0.8f, 0) };
        Show("name", text, new SetColor()).SetInfo(new HeroInfo { items = [gold] });
        Assert.Equal(gold.color, text.color);
    }

    private static DatabaseTagsComponent Show(string tag, WindowComponent part, params ICustomTagBehaviour[] behaviours)
        => new() { items = [new(tag, part, behaviours)] };

    private static HeroInfo Hero(string tag, string text) => new() { items = [Text(tag, text)] };

    private static TagData Text(string tag, string text) => new() { type = TagData.Type.String, tag = tag, text = text };
}
