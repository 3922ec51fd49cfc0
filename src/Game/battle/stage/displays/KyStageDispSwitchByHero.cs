namespace Vandrix;

/// <summary>Hides and shows things of a stage when one of some heroes has won.</summary>
public sealed class KyStageDispSwitchByHero : Component, IStageSequenceEvent
{
    public Entry m_listShowOnResult = new(), m_listHideOnResult = new();

    public void OnStageCamera() { }
    public void OnGame() { }

    public void OnResult(int aWinGroupId, int aWinHeroId, int aWinUserId) =>
        KyStageDispSwitch.Switch(m_listHideOnResult.For(aWinHeroId), m_listShowOnResult.For(aWinHeroId));

    /// <summary>Things, and the heroes for whom they count.</summary>
    [TemplateRecord]
    public sealed class Entry
    {
        public List<int> heroIds = [];
        public SceneObject?[] objectList = [];

        public SceneObject?[] For(int heroId) => heroIds.Contains(heroId) ? objectList : [];
    }
}
