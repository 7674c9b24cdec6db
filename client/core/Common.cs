namespace Tavrin;

/// <summary>Shared helpers and enumerations of the client, a chapter per concern.</summary>
public sealed partial class Common : Component
{
    public enum AUTH_TYPE { DEVICE, FACEBOOK, GOOGLE, GAMECENTER, MAX }

    /// <summary>The names are the keys under which settings are kept.</summary>
    public enum OPTION_TYPE
    {
        OPTION_BGM, OPTION_EFFECT, OPTION_ATTACKALARM, OPTION_GOLDCHECK, OPTION_LANGUAGE, OPTION_AUTOTRANSLATION,
        OPTION_AUTH_DEVICE, OPTION_AUTH_FACEBOOK, OPTION_AUTH_GOOGLE, OPTION_AUTH_TYPE_LAST,
        OPTION_DEVELOPMENTALARM, OPTION_MAILALARM, OPTION_REWARDALARM, OPTION_AUTH_GAMECENTER, OPTION_MAX,
        OPTION_FRAMETIME,
    }
}
