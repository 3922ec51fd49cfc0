namespace Vandrix;

/// <summary>The little scene after a song. It is told like the stories, one at a time, loaded for its song and how it went.</summary>
public sealed class KyMasterDataDizeZiverEnding : SceneTable<KyMasterDataDizeZiverEnding>
{
    private string m_currentLoadedMusic = "", m_currentLoadedDifficult = "";

    public static string CurrentMusic => HasScene ? Instance.m_currentLoadedMusic : "";
    public static string CurrentDifficult => HasScene ? Instance.m_currentLoadedDifficult : "";

    /// <summary>The same names again change nothing.</summary>
    public static void RequestLoad(string aMusicName, string aDifficult)
    {
        if (!IsValid || (Instance.m_currentLoadedMusic == aMusicName && Instance.m_currentLoadedDifficult == aDifficult)) return;
        (Instance.m_currentLoadedMusic, Instance.m_currentLoadedDifficult) = (aMusicName, aDifficult);
        Instance.Load($"_{aMusicName}_{aDifficult}");
    }

    public override void Clear()
    {
        base.Clear();
        m_currentLoadedMusic = m_currentLoadedDifficult = "";
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_DizeZiverEnding";

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        base._onCompleteLoad(aIsSuccess);
        m_recordList.RemoveAll(static record => record is KyMasterDataLoveVandrixFlagRecord or KyMasterDataLoveVandrixTitleLogoRecord);
    }
}
