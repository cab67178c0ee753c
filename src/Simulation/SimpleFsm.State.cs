using System.Diagnostics.CodeAnalysis;
using KX;

namespace VL2;

public partial class SimpleFsm<TStateId, TTriggerId, TTransitionArgs>
{
    /// <summary>What is declared for one state: where its triggers lead, and who hears of it.</summary>
    public class State
    {
        private readonly SimpleDictionary<TTriggerId, Action<TTransitionArgs>?> transitionsTo = [];
        private readonly SimpleDictionary<TTriggerId, TStateId> triggers = [];
        private Action<TTransitionArgs>? onEnterHandler;
        private Action<TTransitionArgs>? onExitHandler;

        public void AddTransitionHandler(TTriggerId trigger, Action<TTransitionArgs>? action)
            => transitionsTo.Add(trigger, action);

        public void AddTrigger(TTriggerId id, TStateId to) => triggers.Add(id, to);

        public bool TryGetTransitionTo(TTriggerId trigger, out Action<TTransitionArgs>? action)
            => transitionsTo.TryGetValue(trigger, out action);

        public bool TryGetTrigger(TTriggerId id, [MaybeNullWhen(false)] out TStateId nextState)
            => triggers.TryGetValue(id, out nextState);

        public void SetOnEnterHandler(Action<TTransitionArgs>? handler) => onEnterHandler = handler;
        public void SetOnExitHandler(Action<TTransitionArgs>? handler) => onExitHandler = handler;

        public void RaiseOnEnter(TTransitionArgs args) => onEnterHandler?.Invoke(args);
        public void RaiseOnExit(TTransitionArgs args) => onExitHandler?.Invoke(args);
    }
}
