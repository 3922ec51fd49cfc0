using Main.Common;

namespace Main;

/// <summary>The home scene's row of buttons, which switches between the top screens.</summary>
public sealed class FooterMenu : Singleton<FooterMenu>
{
    public MainContentView topViewHome = null!, topViewBattle = null!;
}
