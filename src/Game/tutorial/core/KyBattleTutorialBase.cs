namespace Vandrix;

/// <summary>A lesson in a battle; there is one while it runs.</summary>
public abstract class KyBattleTutorialBase : Singleton<KyBattleTutorialBase>;
