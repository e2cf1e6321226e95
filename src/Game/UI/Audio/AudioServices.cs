/*
 * Puts the sound system together on a single node: the assistant for effects, the player that
 * schedules pieces, and the manager that picks the playlists for it.
 */
namespace Purlpaws;

/// <summary>The object that plays all sounds and the music; it lives as long as the game.</summary>
static class AudioServices
{
    public static void Build()
    {
        var mixer = new Mixer();
        var master = mixer.Add("MasterVolume");
        var node = new Node("Audio");
        var a = node.Add(new AudioSource { Group = mixer.Add("MusicA_Volume", inside: master) });
        var b = node.Add(new AudioSource { Group = mixer.Add("MusicB_Volume", inside: master) });
        node.Add(new AudioAssistant
        {
            sounds = Sound.ReadAll(),
            sfx = node.Add(new AudioSource()),
            importantSfx = node.Add(new AudioSource()),
            _musicMixer = mixer,
            musicSourceA = a,
            musicSourceB = b,
        });
        // The assistant holds these two sources as well; the player alternates between them and
        // refuses to play with fewer than two.
        node.Add(new MusicPlayer { _musicSources = [a, b] });
        node.Add(new PlaylistManager());
    }
}
