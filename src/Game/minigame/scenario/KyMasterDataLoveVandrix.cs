namespace Vandrix;

/// <summary>The story that is played, one at a time, loaded by its number.</summary>
public sealed class KyMasterDataLoveVandrix : SceneTable<KyMasterDataLoveVandrix>
{
    /// <summary>The story that was asked for last; 0 for none.</summary>
    private int m_currentLoadedVariationId;

    public static int CurrentVariationId => HasScene ? Instance.m_currentLoadedVariationId : 0;

    /// <summary>Loads another story. Also after a failure the same one loads again only after <see cref="Clear"/>.</summary>
    public static void RequestLoad(int aVariationId)
    {
        if (!IsValid || Instance.m_currentLoadedVariationId == aVariationId) return;
        Instance.m_currentLoadedVariationId = aVariationId;
        Instance.Load($"{aVariationId:00}");
    }

    /// <summary>Where a label stands; -1 when there is none.</summary>
    public static int GetLabelCommandIndex(int aLabel) =>
        HasScene ? Instance.m_masterData!.labelRecordList.Find(record => record.label == aLabel)?.index ?? -1 : -1;

    public override void Clear()
    {
        base.Clear();
        m_currentLoadedVariationId = 0;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_LoveVandrix";
}
