namespace Vandrix;

/// <summary>What is kept on the machine; the names are the keys.</summary>
public enum ESaveId { IsSlowDownload = 78, TimeoutLogSessions = 81, PerformanceScore = 83 }
