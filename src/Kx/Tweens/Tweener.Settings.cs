namespace KX;

public partial class Tweener
{
    // Settings. Each returns the tween, so that they chain.
    public partial class Tween<T>
    {
        private object? _tag;
        private MultiTag _multiTag;
        private bool _multiTagFlag;
        private object? _group;

        private Target last => _targets[^1];

        public object? getTag() => _tag;
        public MultiTag getMultiTag() => _multiTag;
        public bool hasMultiTag() => _multiTagFlag;
        public object? getGroup() => _group;

        /// <summary>Shapes the last leg.</summary>
        public Tween<T> ease(ITransition value)
        {
            last.transition = value;
            return this;
        }

        /// <summary>Seconds to wait before the last leg.</summary>
        public Tween<T> delay(float delay)
        {
            last.delay = delay;
            last.currentDelay = 0;
            return this;
        }

        /// <summary>Forever: it then reports its completion after every run.</summary>
        public Tween<T> repeat() => repeat(INFINITE_LOOPS);

        public Tween<T> repeat(int loops)
        {
            _loops = loops;
            return this;
        }

        /// <summary>Starts part-way: the value is a fraction of the last leg's duration.</summary>
        public Tween<T> setValue(float value)
        {
            _elapsed = value * last.duration;
            return this;
        }

        /// <summary>Adds a leg that goes on from the end of the last, shaped like the first.</summary>
        public Tween<T> addTarget(float duration, float end) => addTarget(duration, end, _targets[0].transition);

        public Tween<T> addTarget(float duration, float end, ITransition transition)
        {
            AddLeg(last.end, end, duration, transition);
            return this;
        }

        /// <summary>Adds every leg once more, played backwards: a tween of one leg goes there and back.</summary>
        public Tween<T> reflect()
        {
            var count = _targets.Count;
            _targets.EnsureCapacity(2 * count);
            for (var i = 0; i < count; i++)
            {
                var leg = _targets[i];
                AddLeg(leg.start, leg.value, leg.duration, leg.transition, !leg.inverse);
            }
            return this;
        }

        /// <summary>The tag and the group are how the tween is found again, to remove it.</summary>
        public Tween<T> tag(object? value, object? group = null)
        {
            if (value is MultiTag several) return multiTag(several, group);
            return SetTags(value, default, false, group);
        }

        /// <inheritdoc cref="tag"/>
        public Tween<T> multiTag(MultiTag value, object? group = null) => SetTags(null, value, true, group);

        private Tween<T> SetTags(object? tag, MultiTag multiTag, bool isMultiTag, object? group)
        {
            _tag = tag;
            _multiTag = multiTag;
            _multiTagFlag = isMultiTag;
            _group = group;
            return this;
        }

        private void AddLeg(float start, float end, float duration, ITransition transition, bool inverse = false)
        {
            var leg = ObjectPool<Target>.Get();
            leg.start = start;
            leg.value = end;
            leg.duration = duration;
            leg.delay = leg.currentDelay = 0;
            leg.transition = transition;
            leg.inverse = inverse;
            _targets.Add(leg);
        }
    }
}
