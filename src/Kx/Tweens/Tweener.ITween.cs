namespace KX;

public partial class Tweener
{
    /// <summary>What the tweener needs of a tween, whatever it animates.</summary>
    public interface ITween
    {
        /// <summary>The number of legs.</summary>
        int Count { get; }

        /// <summary>The leg being played.</summary>
        int currentTarget { get; }

        /// <summary>How much of the current leg has been played.</summary>
        float progress { get; }

        /// <summary>Marked for removal by the next pass.</summary>
        bool isDirty { get; set; }

        bool isCompleted();
        int GetLoops();
        object? getTag();
        MultiTag getMultiTag();
        bool hasMultiTag();
        object? getGroup();

        void update(float dt);
        void RaiseCancel();

        /// <summary>Forgets everything, listeners included.</summary>
        void Clear();

        /// <summary>Gives the tween back to its pool.</summary>
        void Release();
    }
}
