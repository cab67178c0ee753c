using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views.Ground;

namespace VL2.Campaign;

/// <summary>The land with all that stands on it. It is painted once.</summary>
internal sealed class LandImage : GroundImage
{
    private readonly CampaignGround ground;

    public LandImage(Pictures pictures, CampaignLand land) : base(CampaignLand.area)
    {
        ground = new(land);
        var standing = Add(new Node { sortsByDepth = true });
        foreach (var thing in CampaignPlants.Grow(land).Concat(land.scenery.things))
            standing.Add(GroundView.Stand(pictures.Get(thing.picture), thing.at, thing.scale > 0 ? thing.scale : 1));
    }

    protected override void Paint(Painter painter)
    {
        painter.Draw(ground, CampaignLand.area, Color.white);
        base.Paint(painter);
    }
}
