using VL2.Gameplay.Modules.AI.Impl;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Tasks;

/// <summary>Help from several buildings, which comes as fast as it can.</summary>
public sealed class DefensePoint(AIQuorne bot, List<MoveUnitsData> sends) : TaskBase(bot, sends.Select(send => new SourceTimer(send, 0)));
