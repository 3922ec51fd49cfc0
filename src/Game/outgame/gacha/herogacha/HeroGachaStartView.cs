using Main.Common;

namespace Main.Abatar.HeroGacha;

/// <summary>What lies over the hero's capsule until the hero stands there. All that it does stands in its template.</summary>
public sealed class HeroGachaStartView : MainContentView;
