namespace Vandrix;

/// <summary>Hears how far the battle on its stage has come.</summary>
public interface IStageSequenceEvent
{
    void OnStageCamera();
    void OnGame();
    void OnResult(int aWinGroupId, int aWinHeroId, int aWinUserId);
}
