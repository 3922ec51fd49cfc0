namespace Vandrix;

/// <summary>Shows and hides parts of the singing floorboards by the hero who has played the card.</summary>
public sealed class KyBattleSkillPiano : Component
{
    public ObjectSetting m_hideSetting = new(), m_showSetting = new();

    public void Init(int ownerHeroId)
    {
        foreach (SceneObject part in m_hideSetting.objs) part.SetActive(!m_hideSetting.heroIds.Contains(ownerHeroId));
        foreach (SceneObject part in m_showSetting.objs) part.SetActive(m_showSetting.heroIds.Contains(ownerHeroId));
    }

    [TemplateRecord]
    public sealed class ObjectSetting
    {
        public List<int> heroIds = [];
        public List<SceneObject> objs = [];
    }
}
