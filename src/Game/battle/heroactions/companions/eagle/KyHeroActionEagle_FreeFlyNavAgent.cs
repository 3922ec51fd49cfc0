namespace Vandrix;

/// <summary>Walks ahead of the flyer that hunts for its hero.</summary>
public sealed class KyHeroActionEagle_FreeFlyNavAgent : FreeFlyNavAgent;
