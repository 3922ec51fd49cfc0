namespace Vandrix;

// The motions that a player chooses from the lounge's menu.
public sealed partial class KyLobbyHeroControl
{
    public void PlayLobbyMotion(ELobbyMotion aMotionId, EAttributeType aAttribute) => throw new NotSupportedException();
}
