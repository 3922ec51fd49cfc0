namespace Vandrix;

/// <summary>Something of a hero whose state travels in a field of its own in the hero's sync record.</summary>
public interface ISynchronizableHeroComponent
{
    /// <summary>Called for every hero that this client runs.</summary>
    void PrepareSync(structure.SyncHeroInfo syncInfo);
    void ApplySync(structure.SyncHeroInfo syncInfo);
}
