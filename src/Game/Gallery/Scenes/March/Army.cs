using KX;
using Stage.Drawing;

namespace VL2.Gallery.Scenes.March;

/// <summary>Companies of one people, each behind its captain, on a road that they walk again and again.</summary>
internal sealed class Army(Picture picture, Color owner, Meadow.Road road)
{
    private const int Abreast = 8;
    private const int Ranks = 10;
    private const float RankGap = 10;
    private const float FileGap = 12.5f;
    private const float CompanyLength = (Ranks + 4) * RankGap;
    private const float Speed = 24;
    private const float StepTime = 0.3f;

    private readonly int companies = (int)(road.length / CompanyLength);
    private float time;

    public Meadow.Road road { get; } = road;

    public void March(FSREngineRenderer renderer, float elapsed)
    {
        time += elapsed;
        for (var company = 0; company < companies; company++)
        {
            var head = time * Speed + company * road.length / companies;
            Add(renderer, head, 0, 0.6f);
            for (var i = 0; i < Abreast * Ranks; i++)
                Add(renderer, head - (i / Abreast + 2) * RankGap, (i % Abreast - (Abreast - 1) / 2f) * FileGap, 0.33f);
        }
    }

    private void Add(FSREngineRenderer renderer, float walked, float aside, float scale)
    {
        walked = (walked + road.length) % road.length;
        var left = road.LeftAt(walked);
        var place = road.At(walked) + left * aside;
        var step = MathF.Sin((time / StepTime + aside * 0.37f + walked * 0.01f) * MathF.PI);
        renderer.AddData(0, new Quad
        {
            picture = picture,
            position = place + new Vector2(0, 23 * scale + MathF.Abs(step) * 3),
            scale = new(left.y < 0 ? -scale : scale, scale), // they look where they go
            angle = step * 5,
            color = Color.white,
            owner = owner,
            depth = place.y,
        });
    }
}
