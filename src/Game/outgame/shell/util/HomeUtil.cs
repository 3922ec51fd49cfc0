namespace Main.Util;

/// <summary>A method for each sound of the menus and each mood of the home's hero, for templates to bind.</summary>
public sealed class HomeUtil : HomeUtilBase
{
    public void SE_UI_AUDIENCE00() => PlaySe(SoundSeMain.SE_UI_AUDIENCE00);
    public void SE_UI_AUDIENCE01() => PlaySe(SoundSeMain.SE_UI_AUDIENCE01);
    public void SE_UI_BATTLERANK_DOWN00() => PlaySe(SoundSeMain.SE_UI_BATTLERANK_DOWN00);
    public void SE_UI_BATTLERANK_UP00() => PlaySe(SoundSeMain.SE_UI_BATTLERANK_UP00);
    public void SE_UI_CANCEL00() => PlaySe(SoundSeMain.SE_UI_CANCEL00);
    public void SE_UI_CARD_CHANGE00() => PlaySe(SoundSeMain.SE_UI_CARD_CHANGE00);
    public void SE_UI_CARD_CHANGE01() => PlaySe(SoundSeMain.SE_UI_CARD_CHANGE01);
    public void SE_UI_CARD_ENERGY_ADD00() => PlaySe(SoundSeMain.SE_UI_CARD_ENERGY_ADD00);
    public void SE_UI_CARD_LEVELMAX00() => PlaySe(SoundSeMain.SE_UI_CARD_LEVELMAX00);
    public void SE_UI_CARD_LEVELUP00() => PlaySe(SoundSeMain.SE_UI_CARD_LEVELUP00);
    public void SE_UI_CARD_LIMITBREAK00() => PlaySe(SoundSeMain.SE_UI_CARD_LIMITBREAK00);
    public void SE_UI_CARDGACHA_EFFECT00() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_EFFECT00);
    public void SE_UI_CARDGACHA_RESULT00() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_RESULT00);
    public void SE_UI_CARDGACHA_RESULT01() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_RESULT01);
    public void SE_UI_CARDGACHA_RESULT02() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_RESULT02);
    public void SE_UI_CARDGACHA_RESULT03() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_RESULT03);
    public void SE_UI_CARDGACHA_START00() => PlaySe(SoundSeMain.SE_UI_CARDGACHA_START00);
    public void SE_UI_HEROGACHA_EFFECT00() => PlaySe(SoundSeMain.SE_UI_HEROGACHA_EFFECT00);
    public void SE_UI_HEROGACHA_LOOP00() => PlaySe(SoundSeMain.SE_UI_HEROGACHA_LOOP00);
    public void SE_UI_HEROGACHA_RESULT00() => PlaySe(SoundSeMain.SE_UI_HEROGACHA_RESULT00);
    public void SE_UI_HEROMEDAL_EFFECT00() => PlaySe(SoundSeMain.SE_UI_HEROMEDAL_EFFECT00);
    public void SE_UI_HEROMEDAL_RESULT00() => PlaySe(SoundSeMain.SE_UI_HEROMEDAL_RESULT00);
    public void SE_UI_HEROMEDAL_RESULT01() => PlaySe(SoundSeMain.SE_UI_HEROMEDAL_RESULT01);
    public void SE_UI_HEROMEDAL_RESULT02() => PlaySe(SoundSeMain.SE_UI_HEROMEDAL_RESULT02);
    public void SE_UI_LEVELUP00() => PlaySe(SoundSeMain.SE_UI_LEVELUP00);
    public void SE_UI_OK00() => PlaySe(SoundSeMain.SE_UI_OK00);
    public void SE_UI_PAY_MONEY00() => PlaySe(SoundSeMain.SE_UI_PAY_MONEY00);
    public void SE_UI_REWARD00() => PlaySe(SoundSeMain.SE_UI_REWARD00);
    public void SE_UI_SYSEM_OFF00() => PlaySe(SoundSeMain.SE_UI_SYSEM_OFF00);
    public void SE_UI_SYSEM_ON00() => PlaySe(SoundSeMain.SE_UI_SYSEM_ON00);
    public void SE_UI_TAP00() => PlaySe(SoundSeMain.SE_UI_TAP00);
    public void SE_UI_WINDOW_CLOSE00() => PlaySe(SoundSeMain.SE_UI_WINDOW_CLOSE00);
    public void SE_UI_WINDOW_OPEN00() => PlaySe(SoundSeMain.SE_UI_WINDOW_OPEN00);
    public void SE_UI_CHAT00() => PlaySe(SoundSeMain.SE_UI_CHAT00);
    public void SE_UI_COMP_END00() => PlaySe(SoundSeMain.SE_UI_COMP_END00);
    public void SE_UI_COMP_GRAPH00() => PlaySe(SoundSeMain.SE_UI_COMP_GRAPH00);
    public void SE_UI_COMP_GRAPH01() => PlaySe(SoundSeMain.SE_UI_COMP_GRAPH01);
    public void SE_UI_COMP_LOSE00() => PlaySe(SoundSeMain.SE_UI_COMP_LOSE00);
    public void SE_UI_COMP_POINT00() => PlaySe(SoundSeMain.SE_UI_COMP_POINT00);
    public void SE_UI_COMP_POINT01() => PlaySe(SoundSeMain.SE_UI_COMP_POINT01);
    public void SE_UI_COMP_POINT02() => PlaySe(SoundSeMain.SE_UI_COMP_POINT02);
    public void SE_UI_COMP_POINT03() => PlaySe(SoundSeMain.SE_UI_COMP_POINT03);
    public void SE_UI_COMP_POINT04() => PlaySe(SoundSeMain.SE_UI_COMP_POINT04);
    public void SE_UI_COMP_START00() => PlaySe(SoundSeMain.SE_UI_COMP_START00);
    public void SE_UI_COMP_VIGOR00() => PlaySe(SoundSeMain.SE_UI_COMP_VIGOR00);
    public void SE_UI_COMP_VIGOR01() => PlaySe(SoundSeMain.SE_UI_COMP_VIGOR01);
    public void SE_UI_COMP_VIGOR02() => PlaySe(SoundSeMain.SE_UI_COMP_VIGOR02);
    public void SE_UI_COMP_VIGOR03() => PlaySe(SoundSeMain.SE_UI_COMP_VIGOR03);
    public void SE_UI_COMP_WIN00() => PlaySe(SoundSeMain.SE_UI_COMP_WIN00);

    public void boolBattleStart(bool flg) => Hero.SetAnimatorParameter(nameof(boolBattleStart), flg);
    public void boolBattleStartOn() => boolBattleStart(true);
    public void boolBattleStartOff() => boolBattleStart(false);
    public void boolGacha(bool flg) => Hero.SetAnimatorParameter(nameof(boolGacha), flg);
    public void boolGachaOn() => boolGacha(true);
    public void boolGachaOff() => boolGacha(false);
    public void boolError(bool flg) => Hero.SetAnimatorParameter(nameof(boolError), flg);
    public void boolErrorOn() => boolError(true);
    public void boolErrorOff() => boolError(false);
    public void IntTouchvVriation(int value) => Hero.SetAnimatorParameter(nameof(IntTouchvVriation), value);

    public void TrgLikeIt() => AnimSetTrigger(nameof(TrgLikeIt));
    public void GachaIdleTrigger() => AnimSetTrigger(nameof(GachaIdleTrigger));
    public void GachaAfterTrigger() => AnimSetTrigger(nameof(GachaAfterTrigger));
    public void HeroGachaIdleTrigger() => AnimSetTrigger(nameof(HeroGachaIdleTrigger));
    public void HeroGachaAfterTrigger() => AnimSetTrigger(nameof(HeroGachaAfterTrigger));
    public void TrgSelected() => AnimSetTrigger(nameof(TrgSelected));
    public void TrgTouch() => AnimSetTrigger(nameof(TrgTouch));
    public void TigFirstBoot() => AnimSetTrigger(nameof(TigFirstBoot));

    public void IdleTrigger()
    {
        Hero.SetDontClearFaceWhenChangeAnimation(false);
        AnimSetTrigger(nameof(IdleTrigger));
    }
}
