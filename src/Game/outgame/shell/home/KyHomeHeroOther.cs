namespace Vandrix;

/// <summary>Marks a model that steps aside with the home's hero.</summary>
public sealed class KyHomeHeroOther : Component;
