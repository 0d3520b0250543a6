#pragma once
#include "core/LocationId.h"
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class ResLoader;

/// A full-screen mode of the game: made once, then loaded, shown, started, stopped and hidden any number of times.
class Location {
public:
    Engine::Event<> OnLoadCompleteListeners, OnStartListeners;

    Location(LocationId id, std::string_view prefabName, std::string_view musicName = {})
        : Id(id), prefabName(prefabName), musicName(musicName) {}
    virtual ~Location();

    const LocationId Id;
    bool LoadedForShowing() const { return loadedForShowing; }
    Engine::SceneObject* GetObject() const { return object; }
    void PlayMusic();

    // In the order in which LocationsManager calls them.
    virtual void Load() { LoadResources(); }
    virtual void LoadResources();
    virtual std::vector<std::string> GetIdsToLoad() { return {prefabName}; }
    virtual void OnLoadComplete();
    virtual void StopLoading();
    virtual float GetLoadingProgress() const;
    virtual void AddToScene();
    virtual void CreateSceneObject();
    virtual void DestroySceneObject();
    virtual void Start();
    virtual void Stop() { SetKeysListening(false); }
    virtual void RemoveFromScene();
    virtual void SetPause(bool paused) {}
    virtual void SetKeysListening(bool on);
    virtual void OnBackKeyClick() {}

protected:
    /// Of the pictures it shows: "board" for atlases/board.json.
    static void LoadAtlases(std::initializer_list<std::string_view> names);

    std::string prefabName, musicName;
    Engine::Ref<Engine::SceneObject> object;

private:
    void OnResourcesLoaded();
    ResLoader* resourcesLoader = nullptr;
    bool loadedForShowing = false;
};

}  // namespace Games
