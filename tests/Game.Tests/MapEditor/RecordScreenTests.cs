using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.AI.Conditions;
using VL2.MapEditor.Record;

namespace Game.Tests.MapEditor;

/// <summary>Tests for the panel with which developers edit fields that no other panel shows.</summary>
public sealed class RecordScreenTests : IDisposable
{
    private readonly OpenEditor open = new();

    public RecordScreenTests()
    {
        WindowSystem.Show<RecordScreen>(screen => screen.OnParametersPass(OpenEditor.screen.edited));
        open.driver.Settle();
    }

    private static MapData map => OpenEditor.screen.edited.state.map;

    public void Dispose() => open.Dispose();

    [Fact]
    public void FoundNumberCanBeChangedAndUndone()
    {
        var usual = map.environment.flyBomb.minDropBombHeight;
        Search("minDropBombHeight");
        Write("nonsense");
        Assert.Equal(usual, map.environment.flyBomb.minDropBombHeight);
        Assert.NotNull(WindowSystem.root.FindInChildren<TextComponent>(text => text.isActiveInTree && text.text.Contains("a number")));
        Write("23");
        Assert.Equal(23, map.environment.flyBomb.minDropBombHeight);
        open.driver.Click("icon/undo");
        Assert.Equal(usual, map.environment.flyBomb.minDropBombHeight);
    }

    /// <summary>A script consists of many kinds of parts, in nested lists.</summary>
    [Fact]
    public void ScriptCanBeBuiltFromNestedParts()
    {
        var tree = new RecordTree(OpenEditor.screen.edited);
        Put("mapData.bot.triggerInfo", "TriggerInfo");
        Add("mapData.bot.triggerInfo.groups");
        Add("mapData.bot.triggerInfo.groups.0.elements");
        Add("mapData.bot.triggerInfo.groups.0.elements.0.conditions");
        Put("mapData.bot.triggerInfo.groups.0.elements.0.conditions.0", nameof(ConditionTimer));
        Put("mapData.bot.triggerInfo.groups.0.elements.0.conditions.0.checkCount", "Again and again");
        var condition = Assert.IsType<ConditionTimer>(map.bot.triggerInfo!.groups[0].elements[0].conditions[0]);
        Assert.Equal(-1, condition.checkCount);
        tree.Change(Find("mapData.bot.triggerInfo.groups.0"), node => node.Remove());
        Assert.Empty(map.bot.triggerInfo!.groups);

        void Put(string path, string label)
        {
            var choice = FieldChoice.FindAll(Find(path)).Single(choice => choice.label == label);
            tree.Change(Find(path), node => node.Set(choice.make()));
        }

        void Add(string path) => tree.Change(Find(path), list => list.AddItem(FieldChoice.MakeItem(list.itemType)));

        RecordNode Find(string path)
        {
            tree.Read();
            return tree.Find(path);
        }
    }

    private void Search(string words)
    {
        WindowSystem.Find<RecordScreen>()!.Search(words);
        open.driver.Settle();
    }

    /// <summary>Types into the field of the last row, and moves the focus away.</summary>
    private void Write(string text)
    {
        var field = WindowSystem.root.FindAllInChildren<InputFieldComponent>().Last(field => field.isActiveInTree);
        open.driver.ClickAt(field.placeOnStage.center);
        field.text = text;
        WindowInput.Select(null);
        open.driver.Settle();
    }
}
