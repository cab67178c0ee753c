using Stage.Drawing;
using Stage.Scene;
using VL2.Extensions;

namespace Game.Tests.Extensions;

public class UIMaterialSetterTests
{
    [Fact]
    public void GreysEverythingBelowAndBack()
    {
        var card = new Sprite();
        var hidden = card.Add(new Node { active = false }).Add(new Sprite());
        var setter = new UIMaterialSetter();
        setter.EnableMaterial(true);
        Assert.Equal(Look.Normal, card.look);

        setter.Collect(card);
        setter.EnableMaterial(true);
        Assert.Equal((Look.Grey, Look.Grey), (card.look, hidden.look));
        setter.EnableMaterial(false);
        Assert.Equal((Look.Normal, Look.Normal), (card.look, hidden.look));
    }
}
