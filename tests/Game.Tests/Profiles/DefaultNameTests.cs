using KX.Engine;
using Stage.Texts;
using VL2.Profiles;

namespace Game.Tests.Profiles;

public class DefaultNameTests
{
    [Fact]
    public void BothWordsHaveTheSameGender()
    {
        Localization.SetLanguage("ru");
        GlobalRandom.Seed(1);
        var names = Enumerable.Range(0, 200).Select(_ => DefaultName.Make().Split(' ')).ToArray();
        Assert.All(names, name => Assert.Equal(name[0].EndsWith("ая"), name[1][^1] is 'а' or 'я'));
        Assert.Equal(2, names.Select(name => name[0].EndsWith("ая")).Distinct().Count());
        Assert.All(names, name => Assert.InRange(string.Join(' ', name).Length, 2, 20)); // the server accepts no other length
    }
}
