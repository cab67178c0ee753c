using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay.Modules.Environment.Gorvak;

namespace VL2.Views.Creatures;

/// <summary>The giant on his platform, as he stands there before a battle.</summary>
public class GiantFigure : Node
{
    /// <summary>So much of the platform's picture lies below his feet.</summary>
    private const float BelowFeet = 0.5f;

    private const int CracksCount = 5;

    private readonly GorvakConfig config;
    protected readonly Puppet body, platform;

    public GiantFigure(Pictures pictures, GorvakConfig config)
    {
        (this.config, position, depth) = (config, config.position, config.position.y);
        (body, platform) = (new(pictures, "creature/gorvak"), new(pictures, "creature/gorvak-platform"));
        body.Rest();
        body.Move("lids", default, height: 0);
        if (!config.hasGoose) body.Move("goose", default, width: 0, height: 0);
        platform.Rest();
        for (var i = 1; i <= CracksCount; i++) platform.Move($"crack-{i}", default, width: 0, height: 0);
    }

    protected override void Draw(Painter painter)
    {
        Put(painter, platform, BelowFeet);
        Put(painter, body, 0);
    }

    protected override void OnDestroyed()
    {
        body.Dispose();
        platform.Dispose();
    }

    /// <param name="belowFeet">So much of the picture.</param>
    private void Put(Painter painter, Puppet puppet, float belowFeet)
    {
        var size = puppet.size * config.size;
        painter.Draw(puppet, new(-size.x / 2, -size.y * belowFeet, size.x, size.y), Color.white);
    }
}
