using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Views.Creatures;

/// <summary>The giant, standing still on his platform.</summary>
public class GorvakFigure : Node
{
    /// <summary>The part of the platform's picture that lies below his feet.</summary>
    protected const float BelowFeet = 0.5f;

    private const int CracksCount = 5;

    private readonly GorvakConfig config;
    protected readonly Puppet body, platform;

    public GorvakFigure(Pictures pictures, GorvakConfig config)
    {
        this.config = config;
        position = config.position;
        depth = config.position.y;
        body = new(pictures, "creature/gorvak");
        platform = new(pictures, "creature/gorvak-platform");
        body.ResetPose();
        body.Move("lids", default, height: 0);
        if (config.cage != null) body.Move("goose", default, width: 0, height: 0);
        platform.ResetPose();
        for (var i = 1; i <= CracksCount; i++) platform.Move($"crack-{i}", default, width: 0, height: 0);
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(platform, Place(platform.size, BelowFeet), Color.white);
        painter.Draw(body, Place(body.size, 0), Color.white);
    }

    protected override void OnDestroyed()
    {
        body.Dispose();
        platform.Dispose();
    }

    /// <param name="belowFeet">The part of the picture's height that lies below his feet.</param>
    protected Rect Place(Vector2 picture, float belowFeet)
    {
        var size = picture * config.size;
        return new(-size.x / 2, -size.y * belowFeet, size.x, size.y);
    }
}
