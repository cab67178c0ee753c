using KX;
using KX.Content;

namespace VL2.Matches;

/// <summary>A picture made of others: who or what stands in front of a land.</summary>
public sealed class Poster
{
    /// <summary>What has to be seen, and how large the figures are beside it. Where there is more room, the land goes on.</summary>
    public Vector2 size = new(172, 100);

    /// <summary>Behind the figures, in place of a land. Its colours don't count then.</summary>
    public PictureId place;
    public Color sky;
    public Color land;

    /// <summary>The nearest last.</summary>
    public Figure[] figures = [];

    public struct Figure
    {
        public PictureId picture;

        /// <summary>Of the middle of its lower edge, from that of the poster, to the right and up.</summary>
        public Vector2 position;
        public float height;

        /// <summary>Looks the other way.</summary>
        public bool isMirrored;

        /// <summary>The colour of whoever it belongs to.</summary>
        public Color owner;
    }
}
