using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery;
using VL2.Views;

namespace VL2.Seasons.Scenes;

/// <summary>All of a grown village, without any board before it.</summary>
internal sealed class VillageScene : Node
{
    private readonly Countryside village;

    private VillageScene() => (village = Add(new Countryside())).SetOwner(level: 14, Color.Parse("#3f7fd0"));

    protected override void Update(float elapsed) => village.size = parent!.size;

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() => [("stage/village", _ => new VillageScene())];
}
