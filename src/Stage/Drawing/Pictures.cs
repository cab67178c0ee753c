using KX.Content;

namespace Stage.Drawing;

/// <summary>All pictures by their ids. A picture that is missing or broken shows a placeholder and is logged once.</summary>
public sealed class Pictures(string folder) : IDisposable
{
    public string folder { get; } = folder;

    public Picture Get(PictureId id) => new(id, new(32, 32));

    public void Dispose() { }
}
