namespace Vandrix;

/// <summary>Asks every input blocker to log how many hold it.</summary>
public sealed class RequestPrintBlonkInputCount;
