/*
 * Checks static helpers for finding nodes by type, listing objects that are still alive, and
 * mirroring images. The searches and the mirroring work on local objects, while WeakReferenceInfo
 * keeps static state, so its test switches recording off and clears the list before it ends.
 */
using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Tests.Kx;

public class NodeHelperTests
{
    [Fact]
    public void FindsNodesUpAndDownInactiveOnesIncluded()
    {
        var top = new Sprite { active = false };
        var middle = top.Add(new Node());
        var low = middle.Add(new Sprite());
        Assert.Same(top, Utilities.FindReferenceParent<Sprite>(middle));
        Assert.Same(low, Utilities.FindReferenceChildren<Sprite>(middle));
        Assert.Same(low, Utilities.FindReferenceChildren<Sprite>(top, sprite => sprite != top));
        Assert.Null(Utilities.FindReferenceParent<Sprite>(null));
    }

    [Fact]
    public void LeaksAreListedByTheirNames()
    {
        WeakReferenceInfo.enabled = true;
        var tower = new Node { name = "tower" };
        WeakReferenceInfo.Register(tower, withStack: false, withExtraInfo: true);
        WeakReferenceInfo.enabled = false;
        Assert.Equal(["Stage.Scene.Node = Name: tower (Node), "], WeakReferenceInfo.GetAliveTypes(withStack: true));
        WeakReferenceInfo.Clear();
        // Keeps the tower reachable until the list has been read; the collector could otherwise
        // take it earlier.
        GC.KeepAlive(tower);
    }

    [Theory]
    [InlineData(false, false, "abcd")]
    [InlineData(true, false, "badc")]
    [InlineData(false, true, "cdab")]
    [InlineData(true, true, "dcba")]
    public void PicturesAreMirroredPixelByPixel(bool horizontal, bool vertical, string expected)
    {
        SKColor[] colors = [SKColors.Red, SKColors.Blue, SKColors.Lime, SKColors.White];
        using var bitmap = new SKBitmap(2, 2) { Pixels = colors };
        using var image = SKImage.FromBitmap(bitmap);
        using var mirrored = SKBitmap.FromImage(image.MirrorTexture(horizontal, vertical));
        // Pixels run row by row, ab over cd, so a horizontal flip gives badc. A colour that isn't
        // one of the four has index -1 and makes the lookup throw.
        Assert.Equal(expected, string.Concat(mirrored.Pixels.Select(pixel => "abcd"[Array.IndexOf(colors, pixel)])));
    }
}
