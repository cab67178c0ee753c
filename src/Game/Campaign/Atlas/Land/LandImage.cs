using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>The picture of a campaign's land with all its plants.</summary>
internal sealed class LandImage : GroundImage
{
    /// <summary>The colour into which the land fades at its edges.</summary>
    public static readonly Color mist = Color.Parse("#eef3ee");

    private const float Edge = 150;

    private readonly CampaignGround ground;

    public LandImage(Pictures pictures, CampaignLand land) : base(CampaignLand.area)
    {
        ground = new(land);
        Add(CreateThings(pictures, land.plants));
    }

    public static Node CreateThings(Pictures pictures, MapScenery.Thing[] things)
    {
        var standing = new Node { sortsByDepth = true };
        foreach (var thing in things)
            standing.Add(GroundView.CreateSprite(pictures.Get(thing.picture), thing.at, thing.scale > 0 ? thing.scale : 1));
        return standing;
    }

    protected override void Paint(Painter painter)
    {
        painter.Draw(ground, CampaignLand.area, Color.white);
        base.Paint(painter);
        FadeOut(painter);
    }

    private static void FadeOut(Painter painter)
    {
        var area = CampaignLand.area;
        var clear = mist.WithAlpha(0);
        Vector2[] outer = [new(area.xMin, area.yMin), new(area.xMax, area.yMin), new(area.xMax, area.yMax), new(area.xMin, area.yMax)];
        var inner = Array.ConvertAll(outer, corner => corner - new Vector2(MathF.Sign(corner.x), MathF.Sign(corner.y)) * Edge);
        for (var i = 0; i < outer.Length; i++)
        {
            var next = (i + 1) % outer.Length;
            painter.Triangles([outer[i], outer[next], inner[i], outer[next], inner[next], inner[i]], [mist, mist, clear, mist, clear, clear]);
        }
    }
}
