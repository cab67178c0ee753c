using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>Ghosts over the graves: the more souls have gathered, the more of them. Before the dead rise, all blink.</summary>
internal sealed class GraveyardProgressView : Node
{
    private readonly List<Sprite> indicators = [];
    private float progress, readyProgress;

    /// <param name="from">The left side of a ghost, where it rises from its grave.</param>
    public void AddGhost(Picture picture, Vector2 from, Vector2 to)
        => indicators.Add(Add(new Sprite(picture)
        {
            position = Vector2.Lerp(from, to, 0.5f), pivot = new(0.5f, 0), scale = Vector2.one * ((to.x - from.x) / picture.size.x), alpha = 0,
        }));

    /// <param name="progress">How full the graveyard is; 1 is full.</param>
    /// <param name="readyProgress">How bright all ghosts are while the dead get ready; less than 0 while souls still gather.</param>
    public void SetGraveProgress(float progress, float readyProgress) => (this.progress, this.readyProgress) = (progress, readyProgress);

    protected override void Update(float elapsed)
    {
        for (var i = 0; i < indicators.Count; i++)
        {
            var target = progress * indicators.Count >= i + 1 ? 1 : 0;
            indicators[i].alpha = readyProgress >= 0 ? readyProgress
                : indicators[i].alpha + float.Clamp(target - indicators[i].alpha, -elapsed, elapsed);
        }
    }
}
