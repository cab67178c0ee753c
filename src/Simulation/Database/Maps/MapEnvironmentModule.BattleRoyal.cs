using KX;

namespace VL2.Database.Map;

public sealed partial class MapEnvironmentModule
{
    /// <summary>How each player's playable area moves and shrinks in a battle royale.</summary>
    public sealed class BattleRoyal
    {
        /// <summary>
        /// The frames at the start. A frame is the area in which a player can see and act. Each player starts in the frame that contains their first
        /// building.
        /// </summary>
        public Element[]? startPositions;
        public Element[]? points;
        public uint addTicksForSuddenDeath;

        public bool isUsed => startPositions is { Length: > 0 };

        /// <summary>The areas of all frames, at the start and at each later stop.</summary>
        public IEnumerable<Rect> frames => (startPositions ?? []).Concat(points ?? []).Select(element => element.rect);

        /// <summary>Returns the area of a frame that started at the given element this many ticks ago.</summary>
        public Rect GetFrame(Element element, long ticks)
        {
            while (true)
            {
                ticks -= element.durationInTicks;
                if (ticks < 1 || element.nextIndex < 0) return element.rect;
                var next = points![element.nextIndex];
                if (ticks < element.durationToNext) return Lerp(element.rect, next.rect, (float)ticks / element.durationToNext);
                ticks -= element.durationToNext;
                element = next;
            }
        }

        /// <summary>Returns the areas that a frame still has to reach if it started at the given element this many ticks ago.</summary>
        public IEnumerable<Rect> FindNextFrames(Element element, long ticks)
        {
            while (element.nextIndex >= 0)
            {
                ticks -= element.durationInTicks + element.durationToNext;
                element = points![element.nextIndex];
                if (ticks < 0) yield return element.rect;
            }
        }

        /// <summary>Whether any frame ever contains both places at the same time.</summary>
        public bool HoldsBoth(Vector2 place, Vector2 other)
        {
            const int Steps = 24;
            foreach (var element in (startPositions ?? []).Concat(points ?? []))
                for (var i = 0; i < Steps; i++)
                {
                    var frame = element.nextIndex < 0 ? element.rect : Lerp(element.rect, points![element.nextIndex].rect, (float)i / Steps);
                    if (Contains(frame, place) && Contains(frame, other)) return true;
                }
            return false;
        }

        /// <summary>Whether a frame contains a place. The position of a frame is its middle.</summary>
        public static bool Contains(Rect frame, Vector2 place)
            => new Rect(frame.x - frame.width / 2, frame.y - frame.height / 2, frame.width, frame.height).Contains(place);

        private static Rect Lerp(Rect from, Rect to, float part) => new(
            Arithmetic.Lerp(from.x, to.x, part), Arithmetic.Lerp(from.y, to.y, part),
            Arithmetic.Lerp(from.width, to.width, part), Arithmetic.Lerp(from.height, to.height, part));

        public sealed class Element
        {
            public long durationInTicks;
            public long durationToNext;
            public int nextIndex;
            public Rect rect;
        }
    }
}
