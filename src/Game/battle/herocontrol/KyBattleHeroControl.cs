namespace Vandrix;

/// <summary>Decides what a hero does.</summary>
public partial class KyBattleHeroControl : Component, KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver, IHeroCustomLevelComponent
{
}
