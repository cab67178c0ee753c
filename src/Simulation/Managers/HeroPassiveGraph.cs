using VL2.Database;

namespace VL2.Managers;

public sealed class HeroPassiveGraph : DataAsset;
