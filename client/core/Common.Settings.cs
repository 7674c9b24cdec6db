/*
 * Holds the player's options in plain fields that other classes read directly, as the sound
 * manager does with the volumes. Init fills the local ones from Game.Settings when the component
 * wakes, and SaveSetting writes them back and sends the alarms to the server. Init leaves the
 * alarm fields alone, so they must hold their values before a save sends them.
 */
namespace Tavrin;

/// <summary>The player's options. The alarms are kept on the server, all others on this machine.</summary>
public sealed partial class Common
{
    static Common? common;

    public static Common instance => Singletons.Keep(ref common);

    /// <summary>Music and effects in percent; 0 is off.</summary>
    public int BGM, EFFECT;
    public int ATTACKALARM, DEVELOPMENTALARM, MAILALARM, REWARDALARM;
    public int GOLDCHECK, AUTOTRANS;
    /// <summary>Whether <see cref="FPSDisplay"/> is seen.</summary>
    public int FRAMETIME;

    protected override void OnWake() => Init();

    public void Init()
    {
        // -1 marks a volume that was never stored, so that a stored 0 stays off instead of
        // becoming the initial level.
        Read(-1);
        BGM = Volume(BGM, Const.INIT_MUSCIVOLUME);
        EFFECT = Volume(EFFECT, Const.INIT_EFFECTVOLUME);
    }

    void Read(int absentVolume)
    {
        BGM = Game.Settings.Get(nameof(OPTION_TYPE.OPTION_BGM), absentVolume);
        EFFECT = Game.Settings.Get(nameof(OPTION_TYPE.OPTION_EFFECT), absentVolume);
        GOLDCHECK = Game.Settings.Get(nameof(OPTION_TYPE.OPTION_GOLDCHECK), 1);
        AUTOTRANS = Game.Settings.Get(nameof(OPTION_TYPE.OPTION_AUTOTRANSLATION), 0);
        FRAMETIME = Game.Settings.Get(nameof(OPTION_TYPE.OPTION_FRAMETIME), 0);
    }

    /// <summary>
    /// The initial level is also the ceiling: with a most of 80, both -1 and 95 give 80, and -5
    /// gives 0.
    /// </summary>
    static int Volume(int stored, int most) => stored == -1 ? most : Math.Clamp(stored, 0, most);

    public void SaveSetting()
    {
        Game.Settings.Set(nameof(OPTION_TYPE.OPTION_BGM), BGM);
        Game.Settings.Set(nameof(OPTION_TYPE.OPTION_EFFECT), EFFECT);
        Game.Settings.Set(nameof(OPTION_TYPE.OPTION_GOLDCHECK), GOLDCHECK);
        Game.Settings.Set(nameof(OPTION_TYPE.OPTION_AUTOTRANSLATION), AUTOTRANS);
        Game.Settings.Set(nameof(OPTION_TYPE.OPTION_FRAMETIME), FRAMETIME);
        Game.Settings.Flush();
        // Comes after the flush, so the local options are kept even when there is no Network
        // instance.
        Network.instance?.Send(new CHANGE_NOTI_SETTING_REQ
        {
            noti_setting_info = new() { attack = ATTACKALARM, development = DEVELOPMENTALARM, mail = MAILALARM, reward = REWARDALARM },
        });
        DataManager.instance?.RemindAnew();
    }
}
