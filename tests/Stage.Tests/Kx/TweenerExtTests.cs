/*
 * Tests the tween helpers that animate a node's position, scale, colour, angle and alpha, or a
 * count. Each test adds tweens to its own Tweener and drives them by calling Update with the
 * seconds elapsed, so no frame loop is needed. Given one value, a helper starts from what the node
 * shows; given two, they are start and end.
 */
using KX;
using Stage.Scene;
using Stage.Windows.Components;

namespace Stage.Tests.Kx;

public class TweenerExtTests
{
    private readonly Tweener tweener = new();
    private readonly Sprite node = new()
    {
        position = new(10, 10), scale = new(2, 2), angle = 350, alpha = 0.5f, color = Color.black,
    };

    [Fact]
    public void TweensBeginAtWhatTheNodeShows()
    {
        tweener.addTweenAnchoredPosition(node, 1, new(30, 10));
        tweener.addTweenScale(node, 1, new(4, 1));
        tweener.addTweenColor(node, 1, Color.white);
        tweener.addTweenZRotation(node, 1, 10);
        tweener.addTweenAlpha(node, 1, 1);
        tweener.Update(0.5f);
        Assert.Equal(new Vector2(20, 10), node.position);
        Assert.Equal(new Vector2(3, 1.5f), node.scale);
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), node.color);
        // Halfway from 350 to 10 by plain numbers; the short way round through 0 isn't taken.
        Assert.Equal(180, node.angle);
        Assert.Equal(0.75f, node.alpha);
    }

    [Fact]
    public void PicturesOfTheInterfaceChangeTheirColourToo()
    {
        var image = new ImageComponent();
        tweener.addTweenColor(image, 1, Color.black);
        tweener.Update(0.5f);
        Assert.Equal(new Color(0.5f, 0.5f, 0.5f), image.color);
    }

    [Fact]
    public void OnlyAnglesOvershoot()
    {
        tweener.addTweenAnchoredPosition(node, 1, new(0, 0), new(100, 0)).ease(Ease.OutBack);
        tweener.addTweenAlpha(node, 1, 0, 1).ease(Ease.OutBack);
        tweener.addTweenZRotation(node, 1, 0, 90).ease(Ease.OutBack);
        tweener.Update(0.8f);
        // At 0.8 of its time OutBack is already past the end, so position and alpha are held at
        // their end values while the angle goes beyond 90.
        Assert.Equal(new Vector2(100, 0), node.position);
        Assert.Equal(1, node.alpha);
        Assert.True(node.angle > 90);
    }

    [Fact]
    public void ADestroyedNodeIsLeftAlone()
    {
        tweener.addTweenAnchoredPosition(node, 1, new(30, 10));
        tweener.addTweenAlpha(node, 1, 1);
        node.DestroyNow();
        tweener.Update(0.5f);
        Assert.Equal((new Vector2(10, 10), 0.5f), (node.position, node.alpha));
    }

    [Fact]
    public void CountsInWholeNumbers()
    {
        var shown = new List<long>();
        tweener.addTweenCount(node, 1, 0, 10, shown.Add);
        for (var i = 0; i < 4; i++) tweener.Update(0.25f);
        // 2.5 and 7.5 are shown as 2 and 7: fractions are cut off, not rounded.
        Assert.Equal([2, 5, 7, 10], shown);
    }
}
