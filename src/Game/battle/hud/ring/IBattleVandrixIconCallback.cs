namespace Vandrix;

/// <summary>Hears what is done to the icons of the target ring.</summary>
public interface IBattleVandrixIconCallback
{
    void OnClickIcon(KyBattleVandrixIcon? aIcon);
    void OnTouchBeginIcon(KyBattleVandrixIcon aIcon) { }
    void OnTouchEndIcon(KyBattleVandrixIcon aIcon) { }
}
