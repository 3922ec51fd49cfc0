namespace Main.Util;

/// <summary>What the announcer says in the menus.</summary>
public enum SoundSystemVoice
{
    VO_SYS_HOME_MENU_BATTLE00, VO_SYS_HOME_MENU_BATTLE01, VO_SYS_HOME_MENU_BATTLE11, VO_SYS_HOME_MENU_CARD00, VO_SYS_HOME_MENU_GACHA00,
    VO_SYS_HOME_MENU_HERO00, VO_SYS_MENU_SIGNUP00, VO_SYS_MENU_WELCOME00, VO_SYS_HOME_ARENA_BATTLE00, VO_SYS_HOME_ARENA_FREE00,
    VO_SYS_HOME_ARENA_2ON200,
}

/// <summary>Each is called after its file.</summary>
public static class SoundSystemVoiceExt
{
    public static string Name(this SoundSystemVoice sound) => sound.ToString().ToLowerInvariant();
}
