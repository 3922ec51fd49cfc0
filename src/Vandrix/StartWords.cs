using Engine.Desktop;
using static Vandrix.KyLanguageDefine;

namespace Vandrix;

/// <summary>
/// Tells who has clicked on the game why it does not start, and what may help. The tables with all other texts are not loaded yet.
/// </summary>
internal static class StartWords
{
    public static string Of(Exception e) => $"{Advice((e as MachineException)?.Need)}\n\n{e.Message}";

    private static string Advice(MachineNeed? need) => need switch
    {
        MachineNeed.Graphics => InEnglish(
            "The game needs a graphics card with OpenGL 3.3, and finds none. A newer driver for the graphics card may help.",
            "遊戲需要支援 OpenGL 3.3 的顯示卡，但是找不到。更新顯示卡的驅動程式也許有幫助。"),
        MachineNeed.Ports => InEnglish(
            "Other programs use so much of the network that nothing is left for the game. Close some of them, or start the computer anew.",
            "其他程式占用了太多網路連接埠，遊戲無法啟動。請關閉部分程式，或重新啟動電腦。"),
        MachineNeed.Folder => InEnglish(
            "The game cannot keep your account and settings on this machine.",
            "遊戲無法在這台電腦上儲存你的帳號與設定。"),
        _ => InEnglish("The game cannot go on.", "遊戲無法繼續執行。"),
    };
}
