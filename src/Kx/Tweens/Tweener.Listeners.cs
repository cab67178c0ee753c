namespace KX;

public partial class Tweener
{
    // Listeners. They stay for the whole life of the tween; nothing in place of one is ignored.
    public partial class Tween<T>
    {
        /// <summary>Once, when the first delay is over.</summary>
        public Tween<T> onBegin(Action<T>? listener) => Listen(_begin, listener);
        public Tween<T> onBegin(Action? listener) => Listen(_begin, WithoutObject(listener));

        /// <summary>At every step, with the new value.</summary>
        public Tween<T> onUpdate(Action<T, float>? listener)
        {
            _update.AddListener(listener);
            return this;
        }

        public Tween<T> onComplete(Action<T>? listener) => Listen(_complete, listener);
        public Tween<T> onComplete(Action? listener) => Listen(_complete, WithoutObject(listener));

        /// <summary>When the tween is removed before it has completed.</summary>
        public Tween<T> onCancel(Action<T>? listener) => Listen(_cancel, listener);
        public Tween<T> onCancel(Action? listener) => Listen(_cancel, WithoutObject(listener));

        private static Action<T>? WithoutObject(Action? listener) => listener == null ? null : _ => listener();

        private Tween<T> Listen(TweenerEvent happened, Action<T>? listener)
        {
            happened.AddListener(listener);
            return this;
        }
    }
}
