namespace Vandrix;

/// <summary>Shows and hides parts of an effect by the hero that owns it, so that one template serves several.</summary>
public sealed class KyBattleFxObjectSwitcher : Component
{
    public ObjectSetting m_hideSetting = new(), m_showSetting = new();

    public void Init(int ownerHeroId)
    {
        m_hideSetting.objs.SetActive(!m_hideSetting.heroIds.Contains(ownerHeroId));
        m_showSetting.objs.SetActive(m_showSetting.heroIds.Contains(ownerHeroId));
    }

    /// <summary>Some heroes, and the parts that are switched for them.</summary>
    [TemplateRecord]
    public sealed class ObjectSetting
    {
        public List<int> heroIds = [];
        public SceneObject[] objs = [];
    }
}
