namespace Vandrix;

/// <summary>Walks ahead of one of a hero's six flyers.</summary>
public sealed class KyHeroActionFunnel_FreeFlyNavAgent : FreeFlyNavAgent;
