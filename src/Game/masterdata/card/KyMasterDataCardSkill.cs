namespace Vandrix;

/// <summary>What cards do in battle.</summary>
public sealed class KyMasterDataCardSkill : MasterTable<KyMasterDataCardSkill, KyMasterDataCardSkillList>
{
    public KyMasterDataCardSkillRecord? GetRecordById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Skill";
}

public sealed class KyMasterDataCardSkillList : MasterList<KyMasterDataCardSkillRecord>
{
    private readonly RowIndex<int, KyMasterDataCardSkillRecord> m_byId = new(static row => row.id);

    public KyMasterDataCardSkillRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataCardSkillRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.CARD)] public int text_name;

    public string Info() => throw new NotSupportedException();
    public string CastTime() => throw new NotSupportedException();
    public string Name() => KyMasterDataText.GetText(TEXT_GROUP_INDEX.CARD, text_name);
}
