using KX.Events;

namespace KX;

public partial class Tweener
{
    /// <summary>
    /// Leads a value through one or more legs. The object is only handed to the listeners; one held by value reaches
    /// each of them as a copy.
    /// </summary>
    public sealed partial class Tween<T> : ITween
    {
        public const int INFINITE_LOOPS = -1;

        private sealed class TweenerEvent : SimpleEvent<T>;
        private sealed class TweenerUpdateEvent : SimpleEvent<T, float>;

        private readonly TweenerEvent _begin = new();
        private readonly TweenerUpdateEvent _update = new();
        private readonly TweenerEvent _complete = new();
        private readonly TweenerEvent _cancel = new();

        private readonly List<Target> _targets = new(1);
        private T _obj = default!;
        private int _currentTarget;
        private float _elapsed;
        private int _loops = 1;
        private bool _started;
        private bool _completed;

        /// <summary>
        /// Grows whenever the tween is cleared. A listener may clear the tweener and start new tweens, which may reuse
        /// this very one: what goes on after a listener has to notice.
        /// </summary>
        private int life;

        public bool isDirty { get; set; }
        public int Count => _targets.Count;
        public int currentTarget => _currentTarget;
        public float progress => _elapsed / _targets[_currentTarget].duration;
        public bool inverse => _targets[_currentTarget].inverse;

        public int GetLoops() => _loops;
        public bool isCompleted() => _completed;

        public void Setup(T obj, float duration, float start, float end)
        {
            _obj = obj;
            AddLeg(start, end, duration, Ease.Linear);
        }

        public void update(float dt)
        {
            var leg = _targets[_currentTarget];
            leg.currentDelay += dt;
            if (leg.currentDelay <= leg.delay) return;
            _elapsed += dt;
            if (!_started && !Begin()) return;
            if (_elapsed >= leg.duration)
            {
                if (_currentTarget == _targets.Count - 1)
                {
                    FinishRun(leg);
                    return;
                }
                _elapsed -= leg.duration;
                leg = _targets[++_currentTarget];
            }
            _update.Invoke(_obj, leg.ValueAt(_elapsed));
        }

        public void RaiseCancel() => _cancel.Invoke(_obj);

        public void Clear()
        {
            life++;
            foreach (var leg in _targets) ObjectPool<Target>.Release(leg);
            _targets.Clear();
            _obj = default!;
            _currentTarget = 0;
            _elapsed = 0;
            _loops = 1;
            _started = _completed = isDirty = false;
            tag(null);
            _begin.RemoveAllListeners();
            _update.RemoveAllListeners();
            _complete.RemoveAllListeners();
            _cancel.RemoveAllListeners();
        }

        public void Release() => ObjectPool<Tween<T>>.Release(this);

        /// <summary>Whether the tween still lives after its listeners have run.</summary>
        private bool Begin()
        {
            var current = life;
            _begin.Invoke(_obj);
            if (life != current) return false;
            return _started = true;
        }

        /// <summary>The end of the last leg: starts over, or completes the tween.</summary>
        private void FinishRun(Target leg)
        {
            var current = life;
            _update.Invoke(_obj, leg.end);
            if (life != current) return;
            if (_loops != INFINITE_LOOPS && --_loops == 0) _completed = true;
            if (!_completed)
            {
                _currentTarget = 0;
                _elapsed = 0;
            }
            if (_loops is INFINITE_LOOPS or 0) _complete.Invoke(_obj);
        }
    }
}
