using Stage.Drawing;
using Stage.Scene;
using VL2.Managers;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match as somebody sees it who wants to know whose land is whose.</summary>
internal sealed class TerritoriesScene : Node
{
    private readonly bool chosen = UsersManager.instance.settings.drawTerritories;

    private TerritoriesScene(Pictures pictures)
    {
        UsersManager.instance.settings.drawTerritories = true;
        MatchScenes.Open(pictures, MapScenes.Find("market-cross"));
    }

    [GalleryScene("battle/territories")]
    public static Node Open(Pictures pictures) => new TerritoriesScene(pictures);

    protected override void OnDestroyed() => UsersManager.instance.settings.drawTerritories = chosen;
}
