/*
 * Maps each track and effect to the name under which GameSoundManager looks up its clip. Most
 * names are built from the enum members themselves, so renaming a member changes the clip that is
 * asked for. A slash in the result matters: Clip takes such names from the built-in resources and
 * the others from the sound bundle.
 */
namespace Tavrin;

/// <summary>The tracks and effects, and the names of their clips.</summary>
public sealed partial class GameSoundManager
{
    const int FieldTracks = 4;

    public enum GameMusic { None, bgm_start, bgm_main, bgm_alram, bgm_field, bgm_start2 }

    public enum GameSound
    {
        snd_click, snd_castle, snd_chest_open, snd_equipment_combine, snd_equipment_equip, snd_fram, snd_gold_use, snd_levelup, snd_lumbermil,
        snd_march, snd_mine, snd_monster_death, snd_open, snd_popup, snd_prison, snd_quarry, snd_rankup, snd_research, snd_skill, snd_training,
        snd_warning, snd_xp_use, snd_build, snd_laborcamp, snd_quest_claim, snd_staue, snd_wall, snd_watchtower, snd_wheel, snd_hospital,
        snd_new_hero, snd_storage, snd_guild, snd_hall_of_heroes, snd_market, snd_bank, snd_castle_level,
        // The values are the codes of the resource tiles that sound so.
        snd_field_farm = 301, snd_field_lumbermil, snd_field_quarry, snd_field_mine, snd_field_silver, snd_field_gold, snd_building_Complete,
    }

    /// <summary>
    /// The field music is drawn anew on each call, from 1 to 4, since the upper bound of Next is
    /// exclusive.
    /// </summary>
    string NameOf(GameMusic id) => id switch
    {
        GameMusic.bgm_start or GameMusic.bgm_start2 => "sounds/BGM/" + id,
        GameMusic.bgm_field => $"bgm_field_{Stage.Random.Next(1, FieldTracks + 1)}",
        _ => id.ToString(),
    };

    /// <summary>
    /// Without a case of its own, snd_castle becomes effect_castle; an undefined value such as 999
    /// becomes sounds/999.
    /// </summary>
    static string NameOf(GameSound id) => id switch
    {
        GameSound.snd_click => "sounds/EFFECT/effect_click",
        GameSound.snd_fram => "effect_farm",
        GameSound.snd_staue => "effect_statue",
        GameSound.snd_hall_of_heroes => "effect_hall_of_ heroes",
        GameSound.snd_building_Complete => "effect_complete",
        _ when Enum.IsDefined(id) => string.Concat("effect_", id.ToString().AsSpan("snd_".Length)),
        _ => "sounds/" + id,
    };
}
