using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Scene;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>All buildings except graveyards, in all looks. Their state changes every few seconds.</summary>
internal sealed class BuildingsScene : Camera
{
    private const float Pause = 2, Width = 245, Height = 365;
    private const int Columns = 17, States = 8;

    private readonly List<PointView> views = [];
    private readonly PlayerInfo[] sides = [.. DatabaseManager.GetFiltered<PlayerInfo>(side => !side.isNeutral)];
    private float timer;
    private int turn;

    private BuildingsScene(Pictures pictures)
    {
        var ground = world.Add(new Node { depth = 1 });
        var land = world.Add(new Node { sortsByDepth = true });
        var effects = new BuildingEffects(ground, air: world.Add(new Node { depth = -1 }));
        var buildings = DatabaseManager.GetFiltered<BuildingParametersInfo>(building => building.type != PointInfo.Type.Graveyard);
        foreach (var picture in buildings.SelectMany(FindLooks).Distinct().OrderBy(picture => picture.ToString(), StringComparer.Ordinal))
        {
            var position = new Vector2(views.Count % Columns * Width, -views.Count / Columns * Height);
            var stand = land.Add(new Node { position = position, depth = position.y });
            views.Add(stand.Add(new PointView(pictures, picture, effects, position) { isBusy = true }));
        }
        center = new Vector2(Columns - 1, (1 - views.Count) / Columns) * new Vector2(Width, Height) / 2 + new Vector2(0, 130);
    }

    [GalleryScene("stage/buildings")]
    public static Node Open(Pictures pictures) => new BuildingsScene(pictures);

    protected override void Update(float elapsed)
    {
        size = parent!.size;
        orthographicSize = Columns * Width / 2 * size.y / size.x;
        timer -= elapsed;
        if (timer > 0) return;
        timer = Pause;
        turn++;
        for (var i = 0; i < views.Count; i++)
            Change(views[i], (i + i / Columns + turn) % States, sides[(i + turn / States) % sides.Length].palette!.flagColor);
    }

    private static IEnumerable<PictureId> FindLooks(BuildingParametersInfo building)
        => from header in (building.skinsInfo!.items ?? []).Select(item => item.header).Prepend(building.skinsInfo.header)
           select header!.data!.viewResource;

    protected override void Draw(Painter painter) => painter.Fill(rect, SceneBackground.grass);

    private static void Change(PointView view, int state, Color owner)
    {
        view.isUpgrading = state == 1;
        view.PlayFire(state is 3 or 4 ? 0.9f - state * 0.2f : 1);
        (view.isStopped, view.isFrozen) = (state >= 6, state == 6);
        view.owner = owner;
        if (state == 2) view.Spawn(isCaptured: true);
        if (state == 5) view.OnSelect();
    }
}
