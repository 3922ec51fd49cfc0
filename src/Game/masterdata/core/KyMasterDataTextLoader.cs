namespace Vandrix;

/// <summary>Keeps a group of texts loaded for as long as its scene object is there.</summary>
public class KyMasterDataTextLoader : Component
{
    public bool isLoadOnStart = true;
    public bool isReleaseOnDestroy = true;
    public TEXT_GROUP_INDEX m_loadingTextGroup = TEXT_GROUP_INDEX.MAX;

    public virtual bool IsReady() => KyMasterDataText.IsTextReady(m_loadingTextGroup);

    public void Load()
    {
        if (!IsReady()) KyMasterDataText.RequestLoad(m_loadingTextGroup);
    }

    protected override void StartStep()
    {
        if (isLoadOnStart) KyMasterDataText.RequestLoad(m_loadingTextGroup);
    }

    protected override void DestructionStep()
    {
        if (isReleaseOnDestroy) KyMasterDataText.RequestRelease(m_loadingTextGroup);
    }
}
