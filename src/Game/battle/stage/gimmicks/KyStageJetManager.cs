namespace Vandrix;

/// <summary>Lets the fountains of a stage lift heroes by a timetable.</summary>
public sealed class KyStageJetManager : Component;
