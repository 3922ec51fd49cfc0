/*
 * Names what a hero can ask of its second body, from the start of a match to taunt, special and
 * win. Each member throws NotSupportedException, the properties included, so merely reading
 * m_heroVaride raises an exception and does not give null.
 */
namespace Vandrix;

/// <summary>Leads a hero's second body.</summary>
public sealed class KyBattleHeroVarideControl : Component
{
    public KyBattleHeroVaride m_heroVaride => throw new NotSupportedException();
    public DISABLE_COLLIDER_REASON DisableColliderReason => throw new NotSupportedException();
    public void GameStart(bool isFront) => throw new NotSupportedException();
    public void GameWin(int rank) => throw new NotSupportedException();
    public void Taunt() => throw new NotSupportedException();
    public void SpecialAttack() => throw new NotSupportedException();
    public void WarpBackOwnerJump(bool isJump) => throw new NotSupportedException();
    public void SetAnimationUpdateAlways(bool isAlways) => throw new NotSupportedException();
    public void Setting(float param1, float param2, float param3) => throw new NotSupportedException();
}
