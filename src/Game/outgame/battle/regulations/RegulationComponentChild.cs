namespace Main.Battle.Common;

/// <summary>A rule that is switched together with the others of its group.</summary>
public sealed class RegulationComponentChild : RegulationComponent;
