namespace battle;

public sealed partial class MltSyncSkillObject
{
    private const int ObjectsPerDatagram = 5;

    /// <summary>
    /// Moves the first objects into a message to be sent before this one; null when there are few. A receiver deletes what a
    /// message does not list, so both then name the objects of the other as well.
    /// </summary>
    public MltSyncSkillObject? Split()
    {
        dontDeleteObjIds.Clear();
        if (objs.Count <= ObjectsPerDatagram) return null;
        foreach (var obj in objs) dontDeleteObjIds.Add(obj.objId);
        var first = new MltSyncSkillObject();
        first.ownerUserIds.AddRange(ownerUserIds);
        first.objs.AddRange(objs[..ObjectsPerDatagram]);
        first.dontDeleteObjIds.AddRange(dontDeleteObjIds);
        objs.RemoveRange(0, ObjectsPerDatagram);
        return first;
    }
}
