namespace Vandrix;

/// <summary>A companion, action or skill whose state travels in its hero's record.</summary>
public interface ISynchronizableHeroComponent
{
    /// <summary>On the client that runs the hero.</summary>
    void PrepareSync(structure.SyncHeroInfo info);

    /// <summary>On all others.</summary>
    void ApplySync(structure.SyncHeroInfo info);
}
