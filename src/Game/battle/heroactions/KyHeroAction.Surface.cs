namespace Vandrix;

public abstract partial class KyHeroAction
{
    public static List<KyHeroAction> Create(KyBattleHeroControl parentHeroControl) => throw new NotSupportedException();
}
