namespace Vandrix;

/// <summary>A part of a placed object whose state travels in the object's record.</summary>
public interface ISynchronizableSkillRangeComponent
{
    void PrepareSync(structure.SyncSkillObjInfo record);
    void ApplySync(structure.SyncSkillObjInfo record);
}
